import {
  ALLOCATE_DISCRIMINATOR,
  ASSIGN_DISCRIMINATOR,
  CREATE_ACCOUNT_DISCRIMINATOR,
  CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR,
  SYSTEM_PROGRAM_ADDRESS,
} from '@solana-program/system'
import {
  APPROVE_CHECKED_DISCRIMINATOR,
  APPROVE_DISCRIMINATOR,
  BATCH_DISCRIMINATOR,
  CLOSE_ACCOUNT_DISCRIMINATOR,
  findAssociatedTokenPda,
  REVOKE_DISCRIMINATOR,
  SET_AUTHORITY_DISCRIMINATOR,
  TRANSFER_DISCRIMINATOR,
  UNWRAP_LAMPORTS_DISCRIMINATOR,
} from '@solana-program/token'
import { address, getU64Decoder, isAddress, isOffCurveAddress } from '@solana/kit'
import type { Order } from '../../base/actions/readOrder'
import type { SolanaInstruction } from '../transactions/message'
import { readTokenTransfer, tokenPrograms } from '../transactions/tokenTransfers'

const WRAPPED_SOL = 'So11111111111111111111111111111111111111112'
const STAKE_PROGRAM = 'Stake11111111111111111111111111111111111111'
/** By the Stake program's published interface: these name somebody else as a stake's owner. */
const stakeAuthorizations = [1, 8, 10, 11]
const STAKE_WITHDRAWAL = 4

type Context = {
  owner: string
  order: Order
  /** Who signs along. Some exchanges take the tokens with a key that is made for one swap. */
  signers: string[]
  /** They come to be with the transaction, and have nothing but what it puts there. */
  created: Set<string | undefined>
  /** Where the owner usually has what is sold, and wrapped coins. */
  usual: { sold: string[]; wrapped: string[] }
}

const listCreated = (instructions: SolanaInstruction[]) =>
  instructions.flatMap(({ program, accounts, data }) => {
    const isCreation = [CREATE_ACCOUNT_DISCRIMINATOR, CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR].includes(
      data[0] ?? -1,
    )
    return program === SYSTEM_PROGRAM_ADDRESS && isCreation ? [accounts[1]] : []
  })

async function findUsual(owner: string, mint: string | undefined): Promise<string[]> {
  if (mint === undefined || !isAddress(mint || WRAPPED_SOL)) return []
  const find = async (tokenProgram: string) => {
    const seeds = {
      owner: address(owner),
      mint: address(mint || WRAPPED_SOL),
      tokenProgram: address(tokenProgram),
    }
    return (await findAssociatedTokenPda(seeds))[0]
  }
  return Promise.all(tokenPrograms.map(find))
}

/**
 * Whether an order gives away the account itself, one for tokens or leave to take from it, or tokens that it doesn't trade.
 * What only concerns accounts that the transaction makes for itself is how exchanges work.
 */
export async function takesUnordered({
  instructions,
  owner,
  signers,
  order,
}: Pick<Context, 'owner' | 'order' | 'signers'> & { instructions: SolanaInstruction[] }): Promise<boolean> {
  const [sold, wrapped] = await Promise.all([findUsual(owner, order.sold), findUsual(owner, '')])
  const context: Context = {
    owner,
    order,
    signers,
    created: new Set(listCreated(instructions)),
    usual: { sold, wrapped },
  }
  return instructions.some(
    (step, index) =>
      givesAccount(step, context) ||
      givesTokenAccount({ step, later: instructions.slice(index + 1), context }) ||
      paysOtherToken(step, context),
  )
}

function givesAccount({ program, accounts, data }: SolanaInstruction, { owner, created }: Context): boolean {
  const kind = data[0] ?? -1
  if (program === SYSTEM_PROGRAM_ADDRESS) {
    return [ASSIGN_DISCRIMINATOR, ALLOCATE_DISCRIMINATOR].includes(kind) && accounts[0] === owner
  }
  const isGift = stakeAuthorizations.includes(kind) || (kind === STAKE_WITHDRAWAL && accounts[1] !== owner)
  return program === STAKE_PROGRAM && isGift && accounts.includes(owner) && !created.has(accounts[0])
}

type TokenStep = { step: SolanaInstruction; later: SolanaInstruction[]; context: Context }

function givesTokenAccount(tokenStep: TokenStep): boolean {
  const { step, context } = tokenStep
  const { program = '', accounts, data } = step
  const { owner, created, usual } = context
  const [account, second, third] = accounts
  if (!tokenPrograms.includes(program) || !accounts.includes(owner)) return false
  // Several instructions in one, which only programs need.
  if (data[0] === BATCH_DISCRIMINATOR) return true
  if (created.has(account)) return false
  switch (data[0]) {
    case SET_AUTHORITY_DISCRIMINATOR:
      return true
    // Wrapped coins go where the account's rent goes.
    case CLOSE_ACCOUNT_DISCRIMINATOR:
      return second !== owner && (!account || usual.wrapped.includes(account))
    case UNWRAP_LAMPORTS_DISCRIMINATOR:
      return second !== owner
    case APPROVE_DISCRIMINATOR:
      return !isLeaveOfOrder({ ...tokenStep, delegate: second })
    case APPROVE_CHECKED_DISCRIMINATOR:
      return !isLeaveOfOrder({ ...tokenStep, delegate: third })
    default:
      return false
  }
}

/** Some exchanges and bridges take what is sold that way: no more than that, and by a program or within the transaction. */
function isLeaveOfOrder({
  step: {
    accounts: [account = ''],
    data,
  },
  later,
  context: { order, signers, usual },
  delegate = '',
}: TokenStep & { delegate?: string }): boolean {
  if (readUnits(data) > order.units) return false
  // Who takes back a deposit gives shares, whose token the order doesn't name.
  if (order.sold !== undefined && !usual.sold.includes(account)) return false
  const isTakenBack = later.some(
    ({ program = '', accounts, data: [kind] }) =>
      tokenPrograms.includes(program) && kind === REVOKE_DISCRIMINATOR && accounts[0] === account,
  )
  return isTakenBack || signers.includes(delegate) || (isAddress(delegate) && isOffCurveAddress(delegate))
}

/** The amount that follows an instruction's number. */
const readUnits = (data: Uint8Array): bigint => (data.length < 9 ? 0n : getU64Decoder().decode(data, 1))

function paysOtherToken(
  instruction: SolanaInstruction,
  { owner, order: { sold, bought, units }, created, usual }: Context,
): boolean {
  if (sold === undefined) return false
  const transfer = readTokenTransfer(instruction)
  // How much of these is paid stands on the page.
  const traded = [sold || WRAPPED_SOL, bought === '' ? WRAPPED_SOL : bought]
  if (transfer) return transfer.from === owner && !traded.includes(transfer.mint)
  const { program = '', accounts, data } = instruction
  const [source = '', , authority] = accounts
  const isTransfer = tokenPrograms.includes(program) && data[0] === TRANSFER_DISCRIMINATOR
  const isOfOrder = created.has(source) || (usual.sold.includes(source) && readUnits(data) <= units)
  return isTransfer && authority === owner && !isOfOrder
}
