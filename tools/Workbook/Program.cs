/*
 * Hands the arguments to Commands.Run and exits with its result.
 */
using Workbook;

return Commands.Run(args, Console.Out, Console.Error);
