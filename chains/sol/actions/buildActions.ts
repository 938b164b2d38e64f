/*
 * Turns the instructions of one transaction into the actions that are shown for it, in the order
 * of the instructions. A first pass sorts them: openings of token accounts go into a map, compute
 * budget settings are dropped, and the rest become steps. Each step is then tried as a payment of
 * SOL, a token payment, an approval and a step with the owner's own stake, and ends as unknown if
 * none fits. All steps share the map of openings, so it has to be full before the first of them is
 * read.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { isComputeBudget } from '../transactions/computeBudget'
import { findCoinMove, findLeave, findTokenTransfer, readOwnStakeStep } from '../transactions/accountSteps'
import type { AccountClient } from '../transactions/accountSteps'
import type { SolanaInstruction } from '../transactions/message'
import { readSolTransfer } from '../transactions/solTransfers'
import { readOpening } from '../transactions/tokenTransfers'
import type { Opening } from '../transactions/tokenTransfers'

type NftFacts = { metadata?: { name?: string; image?: string } }

type Context = {
  instructions: SolanaInstruction[]
  owner: string
  /** Who pays the fee. */
  payer: string
  network: ServerNetwork
  client: AccountClient
  /**
   * Counts only where the transfer itself doesn't say whether it moves an NFT.
   */
  isNFT?: boolean
  getToken: (address: string) => Promise<TokenInfo | null>
  getNFT: (mint: string) => Promise<NftFacts | undefined>
  /** Whose a token account is. Nothing before it exists. */
  getTokenHolder: (account: string) => Promise<string | undefined>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/**
 * The largest number that 64 bits hold, the width in which token programs keep an allowance.
 * Exactly this amount is marked as infinite; one unit less is not.
 */
const MOST_UNITS = 2n ** 64n - 1n

/** One for each thing that a transaction does. Fees, and the opening of an account to pay into, are none. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  // Keyed by the token account; if one is opened twice, the later opening stays.
  const opened = new Map<string, Opening>()
  const steps: SolanaInstruction[] = []
  for (const instruction of context.instructions) {
    const opening = readOpening(instruction)
    if (opening) opened.set(opening.account, opening)
    else if (!isComputeBudget(instruction)) steps.push(instruction)
  }
  // The steps are read side by side, yet the result keeps their order. Nothing is caught here, so
  // one lookup that rejects makes the whole list reject.
  return Promise.all(
    steps.map(async (instruction) => {
      const step = { context, instruction, opened }
      const transfer = (await readCoinPayment(step)) ?? (await readTokenPayment(step))
      if (transfer) return context.buildTransfer(transfer)
      const approval = await readApproval(step)
      if (approval) return approval
      // A step without a payee names the program in its place, and the payer of the fee as the
      // sender.
      const sides = { from: context.payer, to: instruction.program ?? '' }
      const functionName = readOwnStakeStep(instruction, context.owner)
      if (functionName) {
        const functionCall = { ...sides, functionName, isExplained: true }
        return { type: EDecodedTxActionType.FUNCTION_CALL, functionCall }
      }
      return { type: EDecodedTxActionType.UNKNOWN, unknownAction: sides }
    }),
  )
}

type Step = { context: Context; instruction: SolanaInstruction; opened: Map<string, Opening> }

async function readCoinPayment({
  context: { client, network, getToken },
  instruction,
}: Step): Promise<DecodedTxTransferInfo | undefined> {
  // What the instruction says by itself comes first; the client is brought in only when that gives
  // nothing.
  const transfer = readSolTransfer(instruction) ?? (await findCoinMove({ client, instruction }))
  if (!transfer) return undefined
  const { lamports: units, ...sides } = transfer
  return describeCoinTransfer({ ...sides, token: await getToken(''), network, units })
}

/** An amount of nothing in particular could be anything. */
const nameToken = (token: TokenInfo | null, mint: string): string =>
  token?.symbol || accountHelpers.shortenAddress({ address: mint })

async function readTokenPayment({
  context: { client, isNFT: isSentAsNFT = false, getToken, getNFT, getTokenHolder },
  instruction,
  opened,
}: Step): Promise<DecodedTxTransferInfo | undefined> {
  const transfer = await findTokenTransfer({ client, instruction, opened })
  if (!transfer) return undefined
  const { mint, destination, from, amount: units, decimals, isNFT = isSentAsNFT } = transfer
  // The recipient is the one the transfer names, else the owner from an opening in this same
  // transaction, whose account may not exist on the network yet, else the holder that is looked
  // up. If none is known, the address of the token account is shown.
  const [token, nft, to = destination] = await Promise.all([
    getToken(mint),
    isNFT ? getNFT(mint) : undefined,
    transfer.to ?? opened.get(destination)?.owner ?? getTokenHolder(destination),
  ])
  // These defaults replace only undefined. An NFT with an empty name keeps it, and its symbol then
  // comes from the token or the mint.
  const { name = token?.name ?? '', image = token?.logoURI ?? '' } = nft?.metadata ?? {}
  return {
    from,
    to,
    amount: writeAmount({ units, decimals }),
    tokenIdOnNetwork: mint,
    icon: image,
    name,
    symbol: (isNFT && name) || nameToken(token, mint),
    isNFT,
    isNative: false,
  }
}

async function readApproval({
  context: { client, getToken },
  instruction,
  opened,
}: Step): Promise<DecodedTxAction | undefined> {
  const leave = await findLeave({ client, instruction, opened })
  if (!leave) return undefined
  const { from, spender, units, mint, decimals } = leave
  const token = await getToken(mint)
  // The action is directed to the mint; who may take the tokens stands in the spender.
  return {
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: {
      from,
      to: mint,
      spender,
      amount: writeAmount({ units, decimals }),
      isInfiniteAmount: units === MOST_UNITS,
      tokenIdOnNetwork: mint,
      icon: token?.logoURI ?? '',
      name: token?.name ?? '',
      symbol: nameToken(token, mint),
      decimals,
    },
  }
}
