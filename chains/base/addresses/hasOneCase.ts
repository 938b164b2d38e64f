/**
 * Some chat, form or code has made all letters small, or all capital. Without a checksum, a quarter of such addresses are
 * still valid, and belong to nobody.
 */
export const hasOneCase = (address: string): boolean => /[a-z]/.test(address) !== /[A-Z]/.test(address)
