import { address, getAddressDecoder, getAddressEncoder } from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { getTokenDecoder } from '@solana-program/token'
import type { Token } from '@solana-program/token'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { HoldingChange } from '../../base/types'
import type { AccountState } from '../client/ClientSol'
import { STAKE_PROGRAM } from '../transactions/accountSteps'
import { TOKEN_ACCOUNT_BYTES, tokenPrograms } from '../transactions/tokenTransfers'

export const WRAPPED_COIN = 'So11111111111111111111111111111111111111112'

/** An account before and after a transaction. Nothing where it isn't there. */
export type Change = { address: string; before?: AccountState; after?: AccountState }

/** Accounts of all others hold nothing that could be counted. */
export const countedPrograms: string[] = [SYSTEM_PROGRAM_ADDRESS, STAKE_PROGRAM, ...tokenPrograms]
/** All that is read of an account. */
export const COUNTED_BYTES = TOKEN_ACCOUNT_BYTES + 1

/** Behind what all accounts for tokens have, those of the newer program name their kind. */
const TOKEN_ACCOUNT_KIND = 2
/** By the Stake program's published interface: who may take a stake back. */
const STAKE_OWNER_PLACE = 44
const STAKE_OWNER_END = STAKE_OWNER_PLACE + 32

function readTokenAccount({ program, data }: AccountState): Token | undefined {
  const { length, [TOKEN_ACCOUNT_BYTES]: kind } = data
  const isAccount =
    length === TOKEN_ACCOUNT_BYTES || (length > TOKEN_ACCOUNT_BYTES && kind === TOKEN_ACCOUNT_KIND)
  return tokenPrograms.includes(program) && isAccount ? getTokenDecoder().decode(data) : undefined
}

/** What an account has, and whose that is. The coins that keep an account for tokens open come back to its owner. */
function listHoldings(address: string, state: AccountState): HoldingChange[] {
  const { lamports, program, data } = state
  if (program === SYSTEM_PROGRAM_ADDRESS) return [{ owner: address, token: '', units: lamports }]
  if (program === STAKE_PROGRAM && data.length >= STAKE_OWNER_END) {
    return [{ owner: getAddressDecoder().decode(data, STAKE_OWNER_PLACE), token: '', units: lamports }]
  }
  const account = readTokenAccount(state)
  if (!account) return []
  const { owner, mint: token, amount: units } = account
  const wrapped = token === WRAPPED_COIN ? units : 0n
  return [
    { owner, token, units },
    { owner, token: '', units: lamports - wrapped },
  ]
}

/** Programs can let somebody take tokens later: those are as good as gone. */
function listGiven({ before, after }: Change): HoldingChange[] {
  const [earlier, account] = [before, after].map((state) => state && readTokenAccount(state))
  if (!account) return []
  const { owner, mint: token, amount, delegatedAmount } = account
  const read = (option?: Token['delegate']) => (option?.__option === 'Some' ? option.value : undefined)
  const delegate = read(account.delegate)
  const isMore = delegate !== read(earlier?.delegate) || delegatedAmount > (earlier?.delegatedAmount ?? 0n)
  const heir = read(account.closeAuthority)
  // With such an account, its coins go to whoever may close it.
  const isLeft = token === WRAPPED_COIN && heir && heir !== owner && heir !== read(earlier?.closeAuthority)
  if (isLeft) return [{ owner, token, units: -amount }]
  if (!delegate || !isMore) return []
  // Also what arrives there later.
  return [{ owner, token, units: -delegatedAmount }]
}

/** Whether what programs keep there, as far as it was read, belongs to somebody or names them. */
export function checkNames(state: AccountState | undefined, person: string): boolean {
  const key = bytesHelpers.bytesToHex(Uint8Array.from(getAddressEncoder().encode(address(person))))
  return state !== undefined && bytesHelpers.bytesToHex(state.data).includes(key)
}

/** Names, NFTs and places for tokens that are there as before, but no longer somebody's. */
export const listLost = (changes: Change[], owner: string): HoldingChange[] =>
  changes
    .filter(({ before, after }) => checkNames(before, owner) && after?.lamports && !checkNames(after, owner))
    .map((change) => ({ owner, token: change.address, units: -1n }))

/** What coins are called, by what is traded. */
export const nameCoins = (traded: string[]): string[] =>
  ['', WRAPPED_COIN].filter((token) => traded.includes(token))

/** By how much each owner has more or less of each token, in the smallest unit. */
export function countChanges({
  changes,
  traded,
}: {
  changes: Change[]
  /** Coins that are only wrapped on the way count as coins. */
  traded: string[]
}): HoldingChange[] {
  const [coin = '', other] = nameCoins(traded)
  const sums = new Map<string, HoldingChange>()
  const add = ({ owner, token, units }: HoldingChange) => {
    const name = other === undefined && ['', WRAPPED_COIN].includes(token) ? coin : token
    const key = `${owner} ${name}`
    sums.set(key, { owner, token: name, units: (sums.get(key)?.units ?? 0n) + units })
  }
  for (const change of changes) {
    const { address, before, after } = change
    if (before) listHoldings(address, before).forEach((one) => add({ ...one, units: -one.units }))
    if (after) [...listHoldings(address, after), ...listGiven(change)].forEach(add)
  }
  return [...sums.values()]
}
