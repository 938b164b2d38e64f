import { createL1ActionHash } from '@nktkas/hyperliquid/signing'
import { Signature, verifyTypedData, ZeroAddress, type TypedDataDomain } from 'ethers'
import { Refusal } from './readMessage'

export type SignedTypes = Record<string, { name: string; type: string }[]>

export type SignedAction = {
  /** As it came: the order of its fields counts. */
  action: Record<string, unknown>
  nonce: number
  signature: { r: string; s: string; v: 27 | 28 }
  expiresAfter?: number
}

const recover = (
  domain: TypedDataDomain,
  types: SignedTypes,
  message: Record<string, unknown>,
  signature: SignedAction['signature'],
) => {
  try {
    return verifyTypedData(domain, types, message, Signature.from(signature)).toLowerCase()
  } catch {
    throw new Refusal('Invalid signature')
  }
}

/**
 * A changed action or a forged signature leads to somebody else, whom nobody knows here. What was signed for the real
 * exchange isn't valid here, and the other way round.
 */
export function findSigner(signed: SignedAction, types?: SignedTypes): string {
  const { action, nonce, signature, expiresAfter } = signed
  const verifyingContract = ZeroAddress
  if (!types) {
    const connectionId = createL1ActionHash({ action, nonce, expiresAfter })
    const domain = { name: 'Exchange', version: '1', chainId: 1337, verifyingContract }
    const agent = [
      { name: 'source', type: 'string' },
      { name: 'connectionId', type: 'bytes32' },
    ]
    return recover(domain, { Agent: agent }, { source: 'b', connectionId }, signature)
  }
  if (action.hyperliquidChain !== 'Testnet') throw new Refusal('Invalid chain')
  const chainId = Number(action.signatureChainId)
  const domain = { name: 'HyperliquidSignTransaction', version: '1', chainId, verifyingContract }
  const names = Object.values(types).flatMap((fields) => fields.map(({ name }) => name))
  const message = Object.fromEntries(names.map((name) => [name, action[name] ?? '']))
  return recover(domain, types, message, signature)
}
