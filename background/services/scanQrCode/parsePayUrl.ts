/**
 * Tells transfer links by their fixed middle part and splits them into network, token, function
 * and recipient; a link that lacks one of these gives undefined.
 */
export const isPayUrl = (text: string): boolean => text.includes('/transfer?address=')

/** Takes "network:token/transfer?address=…" apart. The token may have colons of its own. */
export function parsePayUrl(
  text: string,
): { address: string; networkName: string; tokenAddress: string; functionName: string } | undefined {
  if (!isPayUrl(text)) return undefined
  const [head, query] = text.split('?')
  const [subject, functionName] = head.split('/')
  const [networkName] = subject.split(':')
  // Cut by length, not by colon: "sui:0x2::sui::SUI" gives "0x2::sui::SUI".
  const tokenAddress = subject.slice(networkName.length + 1)
  const address = new URLSearchParams(query).get('address')
  return networkName && tokenAddress && functionName && address
    ? { address, networkName, tokenAddress, functionName }
    : undefined
}
