/** What doesn't could draw lines that look like the wallet's own, or over them. */
export const fitsOnALine = (text: string): boolean =>
  text.length <= 40 && !/[\p{Cc}\u2028\u2029]|\p{M}{3}/u.test(text)
