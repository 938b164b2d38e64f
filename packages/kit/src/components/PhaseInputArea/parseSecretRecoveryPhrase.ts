/** The words of a typed or pasted text in lower case, with single blanks between them. */
export const parseSecretRecoveryPhrase = (text = ''): string =>
  (text.toLowerCase().match(/[a-z0-9_]+/g) ?? []).join(' ')
