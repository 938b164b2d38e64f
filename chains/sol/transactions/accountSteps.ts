import {
  CREATE_ACCOUNT_DISCRIMINATOR,
  CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR,
  getCreateAccountInstructionDataDecoder,
  getCreateAccountWithSeedInstructionDataDecoder,
  SYSTEM_PROGRAM_ADDRESS,
} from '@solana-program/system'
import {
  APPROVE_CHECKED_DISCRIMINATOR,
  APPROVE_DISCRIMINATOR,
  CLOSE_ACCOUNT_DISCRIMINATOR,
  getUnwrapLamportsInstructionDataDecoder,
  TRANSFER_DISCRIMINATOR,
  UNWRAP_LAMPORTS_DISCRIMINATOR,
} from '@solana-program/token'
import { address, getAddressEncoder, getU64Decoder, unwrapOption } from '@solana/kit'
import type { ClientSol } from '../client/ClientSol'
import type { SolanaInstruction } from './message'
import { readTokenTransfer, tokenPrograms } from './tokenTransfers'
import type { TokenTransfer } from './tokenTransfers'

// What these steps move, they don't name themselves: the accounts that they empty tell it.

export const STAKE_PROGRAM = 'Stake11111111111111111111111111111111111111'
/** By the Stake program's published interface, like its other numbers here. */
const STAKE_WITHDRAWAL = 4
/** Accounts for tokens are smaller. */
const STAKE_BYTES = 200

export type AccountClient = Pick<ClientSol, 'getAccountInfo' | 'getLeastBalance'>
/** The tokens for which the transaction opens accounts, by account. */
type Opened = Map<string, { mint: string }>
type Asked = { client: AccountClient; instruction: SolanaInstruction; opened?: Opened }

const checkIsOfTokens = ({ program = '', data: [kind = -1] }: SolanaInstruction, kinds: number[]): boolean =>
  tokenPrograms.includes(program) && kinds.includes(kind)

/** What lies on an account for tokens. Nothing for one that isn't there yet. */
async function findToken({
  client,
  account,
  opened,
}: Pick<Asked, 'client' | 'opened'> & { account: string }): Promise<
  Pick<TokenTransfer, 'mint' | 'decimals'> | undefined
> {
  const read = async (place: string) => (await client.getAccountInfo({ address: place }))?.token
  const mint = opened?.get(account)?.mint ?? (await read(account))?.mint
  if (!mint) return undefined
  const { decimals } = (await read(mint)) ?? {}
  return decimals === undefined ? undefined : { mint, decimals }
}

/** Any payment of tokens. */
export async function findTokenTransfer({
  client,
  instruction,
  opened,
}: Asked): Promise<TokenTransfer | undefined> {
  const [source, destination, from] = instruction.accounts
  const isUnnamed = checkIsOfTokens(instruction, [TRANSFER_DISCRIMINATOR])
  if (!isUnnamed || !source || !destination || !from) return readTokenTransfer(instruction)
  const token = await findToken({ client, account: source, opened })
  return token && { ...token, source, destination, from, amount: getU64Decoder().decode(instruction.data, 1) }
}

type Leave = { from: string; spender: string; units: bigint }

/** Whom an instruction lets take tokens. */
export function readLeave(instruction: SolanaInstruction): (Leave & { source: string }) | undefined {
  if (!checkIsOfTokens(instruction, [APPROVE_DISCRIMINATOR, APPROVE_CHECKED_DISCRIMINATOR])) return undefined
  const { accounts, data } = instruction
  const [source, spender, from] = data[0] === APPROVE_DISCRIMINATOR ? accounts : accounts.toSpliced(1, 1)
  return source && spender && from
    ? { source, spender, from, units: getU64Decoder().decode(data, 1) }
    : undefined
}

export async function findLeave({
  client,
  instruction,
  opened,
}: Asked): Promise<(Leave & Pick<TokenTransfer, 'mint' | 'decimals'>) | undefined> {
  const leave = readLeave(instruction)
  const token = leave && (await findToken({ client, account: leave.source, opened }))
  return token && { ...leave, ...token }
}

type CoinMove = { from: string; to: string; lamports: bigint }

/** Coins that leave with an account: with a new one, with one that ends, or from a stake. */
export async function findCoinMove({ client, instruction }: Asked): Promise<CoinMove | undefined> {
  const { program, accounts, data } = instruction
  const [first, second, third] = accounts
  if (program === SYSTEM_PROGRAM_ADDRESS && first && second) {
    const created = readCreation(data)
    if (!created) return undefined
    // What it has to keep comes back once it is closed. A huge one would keep all that the user has.
    const bytes = Math.min(Number(created.space), STAKE_BYTES)
    const lamports = created.lamports - (await client.getLeastBalance(bytes))
    return lamports > 0n ? { from: first, to: second, lamports } : undefined
  }
  if (program === STAKE_PROGRAM && data[0] === STAKE_WITHDRAWAL && first && second) {
    const [owner = first] = accounts.slice(4)
    return { from: second === owner ? first : owner, to: second, lamports: getU64Decoder().decode(data, 4) }
  }
  const isEnd = checkIsOfTokens(instruction, [CLOSE_ACCOUNT_DISCRIMINATOR, UNWRAP_LAMPORTS_DISCRIMINATOR])
  // To its owner, nothing leaves.
  if (!isEnd || !first || !second || !third || second === third) return undefined
  const told =
    data[0] === UNWRAP_LAMPORTS_DISCRIMINATOR
      ? unwrapOption(getUnwrapLamportsInstructionDataDecoder().decode(data).amount)
      : null
  const lamports = told ?? (await client.getAccountInfo({ address: first }))?.lamports
  return lamports ? { from: third, to: second, lamports } : undefined
}

function readCreation(data: Uint8Array): { lamports: bigint; space: bigint } | undefined {
  if (data[0] === CREATE_ACCOUNT_DISCRIMINATOR) return getCreateAccountInstructionDataDecoder().decode(data)
  if (data[0] !== CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR) return undefined
  const { amount: lamports, space } = getCreateAccountWithSeedInstructionDataDecoder().decode(data)
  return { lamports, space }
}

/** What an owner does with a stake that stays theirs. Nothing for all else. */
export function readOwnStakeStep({ program, data }: SolanaInstruction, owner: string): string | undefined {
  if (program !== STAKE_PROGRAM) return undefined
  const key = getAddressEncoder().encode(address(owner))
  // Who may lend it out, who may take it back, and who may keep it locked: nobody else.
  const isOwn = [new Uint8Array(32), key].some((keeper) => {
    const own = Uint8Array.of(0, 0, 0, 0, ...key, ...key, ...new Uint8Array(16), ...keeper)
    return data.length === own.length && own.every((byte, index) => data[index] === byte)
  })
  // What is split off keeps its owner, and only stakes of one owner merge.
  const steps: Record<number, string> = { 2: 'DelegateStake', 3: 'Split', 5: 'Deactivate', 7: 'Merge' }
  return isOwn ? 'Initialize' : steps[data[0] ?? 0]
}
