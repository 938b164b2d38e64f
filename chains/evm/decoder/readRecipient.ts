import { EVMContractDecoder } from './EVMContractDecoder'

/** Whom a call of a token pays, as it was signed. Nothing for other calls. */
export function readRecipient(data?: string): string | undefined {
  const decoder = new EVMContractDecoder()
  const call = { data, value: 0n }
  const { args } = decoder.parseERC20(call) ?? decoder.parseERC721(call) ?? decoder.parseERC1155(call) ?? {}
  const to: unknown = args?.to
  return typeof to === 'string' ? to.toLowerCase() : undefined
}
