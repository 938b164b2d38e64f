import { networkHelpers } from './networkHelpers'

/** EVM addresses come in two letter cases, and one address must have one key. */
export function foldEvmCase({ networkId, text }: { networkId: string; text: string }): string {
  return networkHelpers.isEvmNetwork({ networkId }) ? text.toLowerCase() : text
}
