/** Without what copying brings along at the ends. To an exchange, "123 " can be another customer's memo than "123". */
export const trimCopied = (text: string): string =>
  text.replaceAll(/^[\s\p{Cf}]+|(?<![\s\p{Cf}])[\s\p{Cf}]+$/gu, '')
