/*
 * Turns one requested transfer into an unsigned transaction with the figures that the wallet shows
 * for it. The request is checked and its amounts are brought into smallest units; composeTx then
 * picks coins, fee and change, or names what is short. A shortage becomes an error, with words
 * where the user can do something about it.
 */
import { InvalidAddress, LowerTransactionAmountError, MinimumTransferAmountError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferInfo } from '@shared/types/transferInfo'
import { readAddress } from '../addresses/readAddress'
import { readOnlyTransfer } from '../../base/payments/readOnlyTransfer'
import { sumAmounts } from './assets'
import { composeTx } from './composeTx'
import type { TxShortage } from './composeTx'
import type { AdaAsset, AdaCoin, ChangeAddressAda, EncodedTxAda } from './encodedTx'
import { getLeastAmount } from './limits'

type Units = Pick<ServerNetwork, 'decimals' | 'symbol'>

/** Tokens go with as few coins as can be, which the network asks to go along. */
export function buildTransfer({
  transfersInfo = [],
  coins,
  changeAddress,
  network,
}: {
  transfersInfo?: TransferInfo[]
  coins: readonly AdaCoin[]
  changeAddress: ChangeAddressAda
  network: Pick<ServerNetwork, 'decimals' | 'symbol' | 'feeMeta'>
}): EncodedTxAda {
  const { to: address, isMaxSend, ...transfer } = readPayment(transfersInfo)
  const { decimals } = network
  const assets = listAssets(transfer)
  const least = getLeastAmount({ address, assets })
  // With tokens the coins are only the least that must go along, so the check below concerns plain
  // payments. For those, an output to a base address of 57 bytes takes 65 bytes, and the least is
  // 4310 × (160 + 65) = 969750.
  const typed = assets.length > 0 ? least : parseAmount({ amount: transfer.amount, decimals })
  if (typed < least) throw new MinimumTransferAmountError({ info: { amount: describe(least, network) } })

  // For all of a token, its quantity already says so; isMax speaks of coins and would send them
  // all along.
  const plan = composeTx({
    coins,
    payment: { address, assets, amount: typed, isMax: isMaxSend && assets.length === 0 },
    changeAddress: changeAddress.address,
  })
  if ('shortage' in plan) throw new LowerTransactionAmountError(explain(plan, network))
  const { inputs, outputs, fee, body } = plan
  // What is spent is the inputs less the change, so the fee is in it: 8 ADA in and 2 ADA paid make
  // 2 ADA and the fee.
  return {
    inputs,
    outputs,
    fee: fee.toString(),
    totalSpent: (sumAmounts(inputs) - sumAmounts(outputs.filter(({ isChange }) => isChange))).toString(),
    totalFeeInNative: writeAmount({ units: fee, decimals: network.feeMeta.decimals }),
    tx: { body },
    changeAddress,
    signOnly: false,
  }
}

export function readPayment(transfersInfo: TransferInfo[]): TransferInfo {
  const transfer = readOnlyTransfer(transfersInfo, 'Only one transfer is allowed')
  if ('problem' in readAddress(transfer.to)) throw new InvalidAddress()
  return transfer
}

function listAssets({ amount, tokenInfo }: Pick<TransferInfo, 'amount' | 'tokenInfo'>): AdaAsset[] {
  // An empty list is how the rest of the code knows a payment of coins alone.
  if (!tokenInfo?.address || tokenInfo.isNative) return []
  const quantity = parseAmount({ amount, decimals: tokenInfo.decimals }).toString()
  return [{ unit: tokenInfo.address, quantity }]
}

const describe = (units: bigint, { decimals, symbol }: Units) =>
  writeTokenAmount({ amount: writeAmount({ units, decimals }), symbol })

/**
 * A plain lack of balance gets no message here. The last case is change too small for an output of
 * its own, and it names what would have to be left.
 */
function explain(shortage: TxShortage, network: Units): { message: string } | undefined {
  const write = (id: ETranslations, values?: Record<string, string>) => ({
    message: appLocale.intl.formatMessage({ id }, values),
  })
  if (shortage.shortage === 'room') return write(ETranslations.send_too_many_coins)
  if (shortage.shortage === 'balance') return undefined
  return write(ETranslations.send_change_too_small, { amount: describe(shortage.least, network) })
}
