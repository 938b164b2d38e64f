/** Tokens have numbers here, and no contracts. */
export const checkIsAssetId = (text: string): boolean => /^[1-9]\d{0,18}$/.test(text)
