import {
  ALLOCATE_DISCRIMINATOR,
  ASSIGN_DISCRIMINATOR,
  CREATE_ACCOUNT_DISCRIMINATOR,
  CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR,
  SYSTEM_PROGRAM_ADDRESS,
} from '@solana-program/system'
import { BATCH_DISCRIMINATOR, SET_AUTHORITY_DISCRIMINATOR } from '@solana-program/token'
import { isAddress, isOffCurveAddress } from '@solana/kit'
import type { Order } from '../../base/actions/readOrder'
import { readLeave, STAKE_PROGRAM } from '../transactions/accountSteps'
import type { SolanaInstruction } from '../transactions/message'
import { tokenPrograms } from '../transactions/tokenTransfers'
import type { TokenTransfer } from '../transactions/tokenTransfers'

/** By the Stake program's published interface: these name somebody else as a stake's owner. */
const stakeAuthorizations = [1, 8, 10, 11]
const creations = [CREATE_ACCOUNT_DISCRIMINATOR, CREATE_ACCOUNT_WITH_SEED_DISCRIMINATOR]

/**
 * Whether an order gives away the account itself, one for tokens or a stake, leave for a person, or an NFT. All else that
 * leaves is named on its page. What only concerns accounts that the transaction makes for itself is how exchanges work.
 */
export async function takesUnordered({
  instructions,
  owner,
  signers,
  order: { sold, bought },
  findTransfer,
}: {
  instructions: SolanaInstruction[]
  owner: string
  /** Who signs along. Some exchanges take the tokens with a key that is made for one swap. */
  signers: string[]
  order: Order
  findTransfer: (instruction: SolanaInstruction) => Promise<TokenTransfer | void>
}): Promise<boolean> {
  const created = instructions.flatMap(({ program, accounts: [, account], data: [kind = -1] }) =>
    program === SYSTEM_PROGRAM_ADDRESS && creations.includes(kind) && account ? [account] : [],
  )
  const own = instructions.filter(({ accounts }) => accounts.includes(owner))
  const steps = own.filter(({ accounts: [first = ''] }) => !created.includes(first))
  const isPerson = (address: string) =>
    !signers.includes(address) && isAddress(address) && !isOffCurveAddress(address)
  const isGift = (step: SolanaInstruction): boolean => {
    const leave = readLeave(step)
    return givesAccount(step, owner) || (leave !== undefined && isPerson(leave.spender))
  }
  if (own.some(isBatch) || steps.some(isGift)) return true
  // Who takes a deposit back may give an NFT for it.
  if (sold === undefined) return false
  const transfers = await Promise.all(steps.map(findTransfer))
  return transfers.some(
    (transfer) => transfer?.from === owner && checkIsNFT(transfer) && ![sold, bought].includes(transfer.mint),
  )
}

function givesAccount({ program = '', accounts, data: [kind = -1] }: SolanaInstruction, owner: string) {
  if (program === SYSTEM_PROGRAM_ADDRESS) {
    return [ASSIGN_DISCRIMINATOR, ALLOCATE_DISCRIMINATOR].includes(kind) && accounts[0] === owner
  }
  if (program === STAKE_PROGRAM) return stakeAuthorizations.includes(kind)
  return tokenPrograms.includes(program) && kind === SET_AUTHORITY_DISCRIMINATOR
}

/** Several instructions in one, which only programs need. All that is looked for here could hide in it. */
const isBatch = ({ program = '', data }: SolanaInstruction): boolean =>
  tokenPrograms.includes(program) && data[0] === BATCH_DISCRIMINATOR

const checkIsNFT = ({ isNFT, decimals, amount }: TokenTransfer): boolean =>
  isNFT ?? (decimals === 0 && amount === 1n)
