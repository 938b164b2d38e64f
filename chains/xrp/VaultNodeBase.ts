import { InvalidTransferValue } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type {
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
  ValidateSendAmountParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { readRecipient } from './addresses/readRecipient'
import { ClientRipple } from './client/ClientRipple'
import { ClientXrp } from './client/ClientXrp'
import { readEncodedTx } from './transactions/encodedTx'
import { describeClaims } from './payments/describeClaims'
import { findObstacle } from './payments/findObstacle'
import { readNodeRefusal } from './payments/readNodeRefusal'

/** In XRP: the ledger opens an account for no less. */
const ACTIVATION_AMOUNT = '1'

/** What is asked of the ledger: who is there, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly client = new ClientXrp(this)

  /** While nobody can tell whether the recipient is there, the ledger is left to say so itself. */
  override async validateSendAmount({ amount, to }: ValidateSendAmountParams): Promise<void> {
    const recipient = readRecipient(to)
    if (!amount || 'problem' in recipient || toDecimal(amount).gte(ACTIVATION_AMOUNT)) return
    if (await this.client.checkHasAccount(recipient.address).catch(() => true)) return
    throw new InvalidTransferValue({
      key: ETranslations.form_amount_recipient_activate,
      info: { amount: ACTIVATION_AMOUNT, unit: (await this.getNetwork()).symbol },
    })
  }

  protected override sendToNode({ rpc, signedTx: { rawTx } }: SendToNodeParams): Promise<string> {
    return new ClientRipple(rpc).broadcastTransaction(rawTx)
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const client = new ClientRipple(rpcUrl)
    const { blockHeight: bestBlockNumber } = await client.getBlockHeight()
    // Accounts are the same on all networks: a payment could go out on another one.
    const checkIsOfNetwork = async () => {
      const number = await client.getNetworkNumber().catch(() => undefined)
      return number === undefined || String(number) === (await this.getNetworkChainId())
    }
    return { bestBlockNumber, checkIsOfNetwork }
  }

  override isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    return this.client.checkIsKnown(txid)
  }

  override readonly readRefusal = readNodeRefusal

  /** The ledger's own history doesn't tell the number. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { decimals } = await this.getNetwork()
    return describeClaims({ payment: readEncodedTx(decodedTx.encodedTx), decimals })
  }

  override async findObstacle({
    decodedTx: { txid, encodedTx },
  }: KnownPayment): Promise<TxObstacle | undefined> {
    return findObstacle({ client: this.client, txid, payment: readEncodedTx(encodedTx) })
  }
}
