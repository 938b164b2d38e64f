import { Signature, verifyTypedData } from 'ethers'
import { EarnRefused } from '../../../Earn'
import type { EarnSignature } from '../../../Earn'
import { permitInterface } from '../earnInterfaces'
import type { Present } from '../openPresent'

export type Permit = { token: string; owner: string; spender: string; amount: bigint }

const day = 86_400

const types = {
  Permit: [
    { name: 'owner', type: 'address' },
    { name: 'spender', type: 'address' },
    { name: 'value', type: 'uint256' },
    { name: 'nonce', type: 'uint256' },
    { name: 'deadline', type: 'uint256' },
  ],
}

const domainTypes = [
  { name: 'name', type: 'string' },
  { name: 'version', type: 'string' },
  { name: 'chainId', type: 'uint256' },
  { name: 'verifyingContract', type: 'address' },
]

const describe = async ({
  permit: { token, owner, spender, amount },
  present,
  chainId,
}: {
  permit: Permit
  present: Present
  chainId: string
}) => {
  const ask = (name: string, values: string[]) =>
    present.ask({ to: token, functions: permitInterface, name, values })
  const [[name], [nonce]] = await Promise.all([ask('name', []), ask('nonces', [owner])])
  return {
    domain: { name: String(name), version: '1', chainId: Number(chainId), verifyingContract: token },
    message: { owner, spender, value: amount.toString(), nonce: String(nonce) },
  }
}

/**
 * The wallet sends a signature back without its deadline, maybe after a restart. So there are only two that it can have:
 * the ends of tomorrow and of today.
 */
const findDeadlines = (now: number) => [2, 1].map((days) => (Math.floor(now / day) + days) * day)

/** Typed data that lets the spender take the amount, once and for at least a day. */
export const describePermit = async (params: {
  permit: Permit
  present: Present
  chainId: string
}): Promise<EarnSignature> => {
  const { domain, message } = await describe(params)
  const [deadline = 0] = findDeadlines(params.present.now)
  return {
    message: JSON.stringify({
      types: { EIP712Domain: domainTypes, ...types },
      domain,
      primaryType: 'Permit',
      message: { ...message, deadline: String(deadline) },
    }),
    deadline,
  }
}

/** What the contract wants to have of a signature. It refuses one that was used, has run out, or allows something else. */
export const readPermit = async ({
  signature,
  ...params
}: {
  permit: Permit
  present: Present
  chainId: string
  signature: string
}): Promise<[deadline: number, v: number, r: string, s: string]> => {
  const { domain, message } = await describe(params)
  const isSigned = (deadline: number) => {
    try {
      const signer = verifyTypedData(domain, types, { ...message, deadline }, signature)
      return signer.toLowerCase() === params.permit.owner
    } catch {
      return false
    }
  }
  const deadline = findDeadlines(params.present.now).find(isSigned)
  if (deadline === undefined) throw new EarnRefused({ reason: 'signature' })
  const { v, r, s } = Signature.from(signature)
  return [deadline, v, r, s]
}
