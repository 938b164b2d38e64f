/** Shares of the balance that are one press away. */
export const PercentageInputStageForNative = [25, 50, 75, 100] as const
