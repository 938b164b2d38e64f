import { refuse } from './refuse'

const writeByte = (value: number) => value.toString(16).padStart(2, '0')

export function ipv4AddressToHex(address: string): string {
  const parts = address.split('.')
  const isAddress = parts.length === 4 && parts.every((part) => /^\d{1,3}$/.test(part) && Number(part) < 256)
  return isAddress
    ? parts.map((part) => writeByte(Number(part))).join('')
    : refuse(`Not an IP address: ${address}`)
}

/** The chain has each four of its bytes in reverse. */
export function ipv6AddressToHex(address: string): string {
  const url = `http://[${address}]`
  if (!URL.canParse(url)) return refuse(`Not an IP address: ${address}`)
  // One writing is left: "::" at most once, and no IPv4 address at the end.
  const [head = [], tail = []] = new URL(url).hostname
    .slice(1, -1)
    .split('::')
    .map((side) => side.split(':').filter(Boolean))
  const zeros = Array.from({ length: 8 - head.length - tail.length }, () => '0')
  const hex = [...head, ...zeros, ...tail].map((part) => part.padStart(4, '0')).join('')
  return hex.replaceAll(/(..)(..)(..)(..)/g, '$4$3$2$1')
}
