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
import { InvalidAddress, KelvraError, KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ClientSol } from '../client/ClientSol'
import {
  buildOpenCreatorTransfer,
  opensOpenCreatorAccount,
  readOpenCreatorTransfer,
} from '../nfts/openCreatorNfts'
import { buildProgrammableTransfer, readProgrammableTransfer } from '../nfts/programmableNfts'
import { MOST_COMPUTE_UNITS } from './computeBudget'
import type { SolanaInstruction } from './message'

const TOKEN_2022_PROGRAM_ADDRESS: Address = address('TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb')
export const tokenPrograms: string[] = [TOKEN_PROGRAM_ADDRESS, TOKEN_2022_PROGRAM_ADDRESS]

/** Of an account for a token. Its rent goes by them. */
export const TOKEN_ACCOUNT_BYTES = 165

/** In compute units: the payment of a token, and the opening of an account for it. */
const PAYMENT_UNITS = 100_000
/** The rules of an NFT are looked up on the way. */
const PROGRAMMABLE_PAYMENT_UNITS = 400_000

type TokenClient = Pick<ClientSol, 'getAccountInfo' | 'getAccountBytes' | 'getTokenHoldings'>
type Holding = { account: Address; owner: Address; isMissing: boolean }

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
  client: TokenClient
  holder: Address
  mint: Address
  tokenProgram: Address
}): Promise<Holding> {
  const { token, isProgram } = (await client.getAccountInfo({ address: holder })) ?? {}
  if (isProgram) throw new InvalidAddress()
  if (token) {
    if (token.type !== 'account' || token.mint !== mint) throw new InvalidAddress()
    return { account: holder, owner: address(token.owner ?? holder), isMissing: false }
  }
  const [account] = await findAssociatedTokenPda({ owner: holder, mint, tokenProgram })
  const found = await client.getAccountInfo({ address: account })
  // Whoever has signed it away, or was made to, doesn't get what arrives there.
  if (found?.token && found.token.owner !== holder) throw new InvalidAddress()
  // Anybody can send SOL there before it is opened.
  return { account, owner: holder, isMissing: !found?.token }
}

/**
 * Where the sender's tokens come from: as a rule from one place, though anybody may have opened further ones for them.
 * Too few are left for the network to refuse.
 */
async function findSources({
  client,
  owner,
  mint,
  tokenProgram,
  amount,
}: {
  client: TokenClient
  owner: Address
  mint: Address
  tokenProgram: Address
  amount: bigint
}): Promise<{ source: Address; amount: bigint }[]> {
  const [usual] = await findAssociatedTokenPda({ owner, mint, tokenProgram })
  const holdings = await client.getTokenHoldings({ owner, mint })
  const sources: { source: Address; amount: bigint }[] = []
  let left = amount
  for (const holding of holdings.toSorted(
    (a, b) => Number(b.account === usual) - Number(a.account === usual),
  )) {
    const part = holding.amount < left ? holding.amount : left
    if (part > 0n) sources.push({ source: address(holding.account), amount: part })
    left -= part
  }
  return left === 0n && sources.length > 0 ? sources : [{ source: usual, amount }]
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
  client: TokenClient
  sender: TransactionSigner
  to: string
  mint: string
  /** In the token's smallest unit. */
  amount: bigint
  decimals: number
}): Promise<{ instructions: Instruction[]; units: number }> {
  const mint = address(mintAddress)
  const { owner: mintOwner = '' } = (await client.getAccountInfo({ address: mint })) ?? {}
  if (!tokenPrograms.includes(mintOwner)) {
    // Some NFTs aren't tokens, such as compressed ones.
    if (decimals === 0) throw new KelvraError({ key: ETranslations.send_nft_unsupported })
    throw new KelvraLocalError(`${mint} is no token`)
  }
  const tokenProgram = address(mintOwner)
  const [sources, { account: destination, owner, isMissing }] = await Promise.all([
    findSources({ client, owner: sender.address, mint, tokenProgram, amount }),
    findHolding({ client, holder: address(to), mint, tokenProgram }),
  ])
  const opening = getCreateAssociatedTokenIdempotentInstruction({
    payer: sender,
    ata: destination,
    owner,
    mint,
    tokenProgram,
  })
  const open = isMissing ? [opening] : []
  // Only what can't be divided may be moved by another program than that of tokens.
  const [first] = sources
  if (decimals === 0 && first) {
    const transfer = {
      mint,
      from: sender.address,
      source: first.source,
      to: owner,
      destination,
      tokenProgram,
    }
    const programmable = await buildProgrammableTransfer({ client, transfer, amount })
    if (programmable) return { instructions: [...open, programmable], units: PROGRAMMABLE_PAYMENT_UNITS }
    const governed = await buildOpenCreatorTransfer({ client, transfer, isMissing })
    if (governed) return { instructions: governed, units: MOST_COMPUTE_UNITS }
  }
  const payments = sources.map((part) =>
    getTransferCheckedInstruction(
      { ...part, mint, destination, authority: sender, decimals },
      { programAddress: tokenProgram },
    ),
  )
  return { instructions: [...open, ...payments], units: PAYMENT_UNITS }
}

export type Opening = { account: string; owner: string; mint: string }

/** Nothing for what doesn't open an account for a token. */
export function readOpening(instruction: SolanaInstruction): Opening | undefined {
  const { program, accounts, data } = instruction
  // Its third instruction closes one.
  const isAssociated = program === ASSOCIATED_TOKEN_PROGRAM_ADDRESS && (data[0] ?? 0) < 2
  if (!isAssociated && !opensOpenCreatorAccount(instruction)) return undefined
  const [account = '', owner = '', mint = ''] = isAssociated
    ? accounts.slice(1)
    : [accounts[7], accounts[6], accounts[2]]
  return { account, owner, mint }
}

export type TokenTransfer = {
  mint: string
  source: string
  destination: string
  from: string
  /** Missing: whoever the destination belongs to. */
  to?: string
  amount: bigint
  decimals: number
  /** Missing: nobody can tell by the instruction. */
  isNFT?: boolean
}

/** Nothing for what is no payment of a token. */
export const readTokenTransfer = (instruction: SolanaInstruction): TokenTransfer | undefined =>
  readPlainTransfer(instruction) ??
  readProgrammableTransfer(instruction) ??
  readOpenCreatorTransfer(instruction)

/** Of the newer token program: a transfer that also names its fee, for tokens with and without one. */
const TRANSFER_WITH_FEE = [26, 1]

function readPlainTransfer({ program = '', accounts, data }: SolanaInstruction): TokenTransfer | undefined {
  const isWithFee = TRANSFER_WITH_FEE.every((byte, index) => data[index] === byte)
  const isTransfer = isWithFee || data[0] === TRANSFER_CHECKED_DISCRIMINATOR
  if (!tokenPrograms.includes(program) || !isTransfer) return undefined
  const { amount, decimals } = getTransferCheckedInstructionDataDecoder().decode(data, isWithFee ? 1 : 0)
  const [source, mint, destination, from] = accounts
  return source && mint && destination && from
    ? { mint, source, destination, from, amount, decimals }
    : undefined
}
