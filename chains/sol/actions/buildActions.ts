import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { isComputeBudget } from '../transactions/computeBudget'
import { listInstructions } from '../transactions/message'
import type { SolanaInstruction, SolanaMessage } from '../transactions/message'
import { readSolTransfer } from '../transactions/solTransfers'
import { opensTokenAccount, readTokenTransfer } from '../transactions/tokenTransfers'

type Context = {
  message: SolanaMessage
  network: ServerNetwork
  isNFT?: boolean
  getToken: (address: string) => Promise<TokenInfo | null>
  /** Whose a token account is. Nothing before it exists. */
  getTokenHolder: (account: string) => Promise<string | undefined>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** One for each thing that a transaction does. Fees, and the opening of an account to pay into, are none. */
export async function buildActions(context: Context): Promise<DecodedTxAction[]> {
  const instructions = listInstructions(context.message)
  const opened = new Map(
    instructions.filter(opensTokenAccount).map(({ accounts: [, account, owner] }) => [account, owner]),
  )
  const steps = instructions.filter((step) => !isComputeBudget(step) && !opensTokenAccount(step))
  return Promise.all(
    steps.map(async (instruction) => {
      const transfer =
        (await readCoinPayment({ context, instruction })) ??
        (await readTokenPayment({ context, instruction, opened }))
      if (transfer) return context.buildTransfer(transfer)
      const [from = ''] = context.message.staticAccounts
      const unknownAction = { from, to: instruction.program ?? '' }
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
  const token = await getToken('')
  return {
    ...sides,
    amount: writeAmount({ units, decimals: network.decimals }),
    tokenIdOnNetwork: token?.address ?? '',
    icon: token?.logoURI ?? network.logoURI,
    name: token?.name ?? network.symbol,
    symbol: token?.symbol ?? network.symbol,
    isNFT: false,
    isNative: true,
  }
}

async function readTokenPayment({
  context: { isNFT = false, getToken, getTokenHolder },
  instruction,
  opened,
}: {
  context: Context
  instruction: SolanaInstruction
  opened: Map<string | undefined, string | undefined>
}): Promise<DecodedTxTransferInfo | undefined> {
  const transfer = readTokenTransfer(instruction)
  if (!transfer) return undefined
  const { mint, destination, from, amount: units, decimals } = transfer
  const [token, to = destination] = await Promise.all([
    getToken(mint),
    opened.get(destination) ?? getTokenHolder(destination),
  ])
  return {
    from,
    to,
    amount: writeAmount({ units, decimals }),
    tokenIdOnNetwork: mint,
    icon: token?.logoURI ?? '',
    name: token?.name ?? '',
    // An amount of nothing in particular could be anything.
    symbol: token?.symbol || accountHelpers.shortenAddress({ address: mint }),
    isNFT,
    isNative: false,
  }
}
