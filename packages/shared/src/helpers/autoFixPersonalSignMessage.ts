/** A hash or an encoded text that lost its "0x" on the way would be signed as words. Shorter ones may be words. */
export const autoFixPersonalSignMessage = ({ message }: { message: string }): string =>
  message.length >= 64 && /^([0-9a-f]{2})+$/i.test(message) ? `0x${message}` : message
