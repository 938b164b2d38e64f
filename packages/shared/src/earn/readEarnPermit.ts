import { eip712DomainFields } from '@shared/constants/eip712DomainFields'
import { readFields } from '@shared/helpers/readFields'

/** What tokens take for a permission that was signed. */
const types = {
  EIP712Domain: eip712DomainFields,
  Permit: [
    { name: 'owner', type: 'address' },
    { name: 'spender', type: 'address' },
    { name: 'value', type: 'uint256' },
    { name: 'nonce', type: 'uint256' },
    { name: 'deadline', type: 'uint256' },
  ],
}

const wholeNumber = /^\d+$/

type WantedPermit = {
  chainId: string
  owner: string
  /** The token's contract. */
  token: string
  spender: string
  /** In the smallest unit. */
  value: bigint
}

type EarnPermitToSign = {
  /** Typed data of these values and no others. */
  message: string
  nonce: string
  /** In seconds. */
  deadline: number
}

/**
 * Reads the permission that the server wants to have signed: once signed, whoever has it may take the tokens. Gives
 * nothing for what isn't just the wanted one.
 */
export function readEarnPermit(request: string, wanted: WantedPermit): EarnPermitToSign | undefined {
  let data: Record<string, unknown>
  try {
    data = readFields(JSON.parse(request))
  } catch {
    return undefined
  }
  const { name, version, chainId, verifyingContract } = readFields(data.domain)
  const { owner, spender, value, nonce, deadline } = readFields(data.message)
  const isSameAddress = (address: unknown, known: string) =>
    typeof address === 'string' && address.toLowerCase() === known.toLowerCase()
  const isWanted =
    data.primaryType === 'Permit' &&
    String(chainId) === wanted.chainId &&
    isSameAddress(verifyingContract, wanted.token) &&
    isSameAddress(owner, wanted.owner) &&
    isSameAddress(spender, wanted.spender) &&
    String(value) === wanted.value.toString() &&
    wholeNumber.test(String(nonce)) &&
    wholeNumber.test(String(deadline))
  if (!isWanted) return undefined
  return {
    message: JSON.stringify({
      types,
      primaryType: 'Permit',
      domain: { name: String(name), version: String(version), chainId: Number(chainId), verifyingContract },
      message: { owner, spender, value: String(value), nonce: String(nonce), deadline: String(deadline) },
    }),
    nonce: String(nonce),
    deadline: Number(deadline),
  }
}
