/** Whether a text may stand in an amount field while it is typed. */
export const validateAmountInput = (text: string, decimals = 6): boolean =>
  text === '' || new RegExp(String.raw`^(0|[1-9]\d*)(\.\d{0,${decimals}})?$`).test(text)
