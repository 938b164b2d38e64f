import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { isComputeBudget } from '../transactions/computeBudget'
import type { SolanaInstruction } from '../transactions/message'
import { readSolTransfer } from '../transactions/solTransfers'
import { readOpening, readTokenTransfer } from '../transactions/tokenTransfers'

type NftFacts = { metadata?: { name?: string; image?: string } }

type Context = {
  instructions: SolanaInstruction[]
  /** Who pays the fee. */
  payer: string
  network: ServerNetwork
  isNFT?: boolean
  getToken: (address: string) => Promise<TokenInfo | null>
  getNFT: (mint: string) => Promise<NftFacts | undefined>
  /** Whose a token account is. Nothing before it exists. */
  getTokenHolder: (account: string) => Promise<string | undefined>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** One for each thing that a transaction does. Fees, and the opening of an account to pay into, are none. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  const opened = new Map<string, string>()
  const steps: SolanaInstruction[] = []
  for (const instruction of context.instructions) {
    const opening = readOpening(instruction)
    if (opening) opened.set(opening.account, opening.owner)
    else if (!isComputeBudget(instruction)) steps.push(instruction)
  }
  return Promise.all(
    steps.map(async (instruction) => {
      const transfer =
        (await readCoinPayment({ context, instruction })) ??
        (await readTokenPayment({ context, instruction, opened }))
      if (transfer) return context.buildTransfer(transfer)
      const unknownAction = { from: context.payer, to: instruction.program ?? '' }
      return { type: EDecodedTxActionType.UNKNOWN, unknownAction }
    }),
  )
}

async function readCoinPayment({
  context: { network, getToken },
  instruction,
}: {
  context: Context
  instruction: SolanaInstruction
}): Promise<DecodedTxTransferInfo | undefined> {
  const transfer = readSolTransfer(instruction)
  if (!transfer) return undefined
  const { lamports: units, ...sides } = transfer
  return describeCoinTransfer({ ...sides, token: await getToken(''), network, units })
}

async function readTokenPayment({
  context: { isNFT: isSentAsNFT = false, getToken, getNFT, getTokenHolder },
  instruction,
  opened,
}: {
  context: Context
  instruction: SolanaInstruction
  opened: Map<string, string>
}): Promise<DecodedTxTransferInfo | undefined> {
  const transfer = readTokenTransfer(instruction)
  if (!transfer) return undefined
  const { mint, destination, from, amount: units, decimals, isNFT = isSentAsNFT } = transfer
  const [token, nft, to = destination] = await Promise.all([
    getToken(mint),
    isNFT ? getNFT(mint) : undefined,
    transfer.to ?? opened.get(destination) ?? getTokenHolder(destination),
  ])
  const { name = token?.name ?? '', image = token?.logoURI ?? '' } = nft?.metadata ?? {}
  return {
    from,
    to,
    amount: writeAmount({ units, decimals }),
    tokenIdOnNetwork: mint,
    icon: image,
    name,
    // An amount of nothing in particular could be anything.
    symbol: (isNFT && name) || token?.symbol || accountHelpers.shortenAddress({ address: mint }),
    isNFT,
    isNative: false,
  }
}
