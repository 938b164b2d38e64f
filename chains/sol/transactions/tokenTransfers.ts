import {
  ASSOCIATED_TOKEN_PROGRAM_ADDRESS,
  findAssociatedTokenPda,
  getCreateAssociatedTokenIdempotentInstruction,
  getTransferCheckedInstruction,
  getTransferCheckedInstructionDataDecoder,
  TOKEN_PROGRAM_ADDRESS,
  TRANSFER_CHECKED_DISCRIMINATOR,
} from '@solana-program/token'
import { address } from '@solana/kit'
import type { Address, Instruction, TransactionSigner } from '@solana/kit'
import { InvalidAddress, KelvraLocalError } from '@shared/errors'
import type { ClientSol } from '../client/ClientSol'
import type { SolanaInstruction } from './message'

export const TOKEN_2022_PROGRAM_ADDRESS: Address = address('TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb')
const tokenPrograms: string[] = [TOKEN_PROGRAM_ADDRESS, TOKEN_2022_PROGRAM_ADDRESS]

/** Of an account for a token. Its rent goes by them. */
export const TOKEN_ACCOUNT_BYTES = 165

type Holding = { account: Address; isMissing: boolean }

/**
 * Where somebody has a token. An address may already be such an account: it is paid itself, since one that it owned in
 * turn would keep the tokens for good.
 */
async function findHolding({
  client,
  holder,
  mint,
  tokenProgram,
}: {
  client: ClientSol
  holder: Address
  mint: Address
  tokenProgram: Address
}): Promise<Holding> {
  const { token, isProgram } = (await client.getAccountInfo({ address: holder })) ?? {}
  if (isProgram) throw new InvalidAddress()
  if (token) {
    if (token.type !== 'account' || token.mint !== mint) throw new InvalidAddress()
    return { account: holder, isMissing: false }
  }
  const [account] = await findAssociatedTokenPda({ owner: holder, mint, tokenProgram })
  return { account, isMissing: (await client.getAccountInfo({ address: account })) === undefined }
}

/** Opens the recipient's account for the token where there is none, at the sender's cost. */
export async function buildTokenTransfer({
  client,
  sender,
  to,
  mint: mintAddress,
  amount,
  decimals,
}: {
  client: ClientSol
  sender: TransactionSigner
  to: string
  mint: string
  /** In the token's smallest unit. */
  amount: bigint
  decimals: number
}): Promise<Instruction[]> {
  const mint = address(mintAddress)
  const { owner = '' } = (await client.getAccountInfo({ address: mint })) ?? {}
  if (!tokenPrograms.includes(owner)) throw new KelvraLocalError(`${mint} is no token`)
  const tokenProgram = address(owner)
  const holder = address(to)
  const [[source], { account, isMissing }] = await Promise.all([
    findAssociatedTokenPda({ owner: sender.address, mint, tokenProgram }),
    findHolding({ client, holder, mint, tokenProgram }),
  ])
  const open = { payer: sender, ata: account, owner: holder, mint, tokenProgram }
  const pay = { source, mint, destination: account, authority: sender, amount, decimals }
  return [
    ...(isMissing ? [getCreateAssociatedTokenIdempotentInstruction(open)] : []),
    getTransferCheckedInstruction(pay, { programAddress: tokenProgram }),
  ]
}

export const opensTokenAccount = ({ program }: SolanaInstruction): boolean =>
  program === ASSOCIATED_TOKEN_PROGRAM_ADDRESS

export type TokenTransfer = {
  mint: string
  source: string
  destination: string
  from: string
  amount: bigint
  decimals: number
}

/** Nothing for what is no payment of a token. */
export function readTokenTransfer({
  program = '',
  accounts,
  data,
}: SolanaInstruction): TokenTransfer | undefined {
  if (!tokenPrograms.includes(program) || data[0] !== TRANSFER_CHECKED_DISCRIMINATOR) return undefined
  const { amount, decimals } = getTransferCheckedInstructionDataDecoder().decode(data)
  const [source, mint, destination, from] = accounts
  return source && mint && destination && from
    ? { mint, source, destination, from, amount, decimals }
    : undefined
}
