/*
 * Answers what Sui sites ask, in the older transaction block form and in the newer one. The
 * signing and paying methods pick their fields out of untyped parameters and all end in `confirm`,
 * which checks the account and the chain, reads the transaction and opens the wallet's dialog.
 * `sign` wants a signature and nothing sent; `pay` lets the transaction go out and then asks the
 * node about it. Messages take a shorter way of their own, and pages hear of account and network
 * changes through one and the same event.
 */
import type { SuiTransactionBlockResponse, SuiTransactionBlockResponseOptions } from '@mysten/sui/jsonRpc'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { SuiEvent, SuiSiteAccount } from '@bridge/suiMessages'
import { web3Errors } from '@bridge/web3Errors'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappRequest } from '@shared/types/dappRequest'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import type { ConnectedAccount } from '../../services/dapp/connections/getConnectedAccounts'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { readOrRefuse } from '../readOrRefuse'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers

type Signed = { rawTx: string; signature: string }
/**
 * The digest is the one field a site can count on. The rest comes from a lookup after the payment,
 * which may fail.
 */
type Paid = Partial<SuiTransactionBlockResponse> & { digest: string }

/**
 * The chain is built as the wallet standard writes it: chain id `mainnet` gives `sui:mainnet`.
 * `confirm` compares this very text with what a site sends, so a change of its form would refuse
 * every request that names a chain.
 */
const describeAccount = ({ account, accountInfo }: ConnectedAccount): SuiSiteAccount => ({
  address: account.address,
  publicKey: account.pub ?? '',
  chain: `sui:${networkHelpers.getNetworkChainId({ networkId: accountInfo.networkId ?? '' })}`,
})

/** What sites ask of a Sui wallet, in both generations of its interface. */
export class ProviderApiSui extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.sui

  // Accounts

  @dappMethod()
  async connect(request: DappRequest): Promise<SuiSiteAccount[]> {
    return (await this.connectOnce(request)).map(describeAccount)
  }

  @dappMethod()
  async getAccounts(request: DappRequest): Promise<SuiSiteAccount[]> {
    // A site without a connection gets an empty list here, not an error. The account event relies
    // on that to tell a page that it has none left.
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    return (accounts ?? []).map(describeAccount)
  }

  @dappMethod()
  async disconnect({ origin }: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  }

  // Transactions

  @dappMethod()
  signAndExecuteTransactionBlock(request: DappRequest, parameters: unknown): Promise<Paid> {
    const { blockSerialize, chain, options } = readFields(parameters)
    // The site's options decide what the node is asked for after the payment. `pay` takes them out
    // before it calls `confirm`.
    return this.pay({ request, transaction: blockSerialize, chain, options: readFields(options) })
  }

  @dappMethod()
  async signTransactionBlock(request: DappRequest, parameters: unknown) {
    // No account is named in this form, so the address check in `confirm` is passed over. The
    // chain is still compared if the site gives one.
    const { blockSerialize, chain } = readFields(parameters)
    const { rawTx, signature } = await this.sign({ request, transaction: blockSerialize, chain })
    return { transactionBlockBytes: rawTx, signature }
  }

  @dappMethod()
  async signTransaction(request: DappRequest, parameters: unknown) {
    const { transaction, account, chain } = readFields(parameters)
    const { rawTx, signature } = await this.sign({ request, transaction, account, chain })
    return { bytes: rawTx, signature }
  }

  /** Beside the transaction as the node tells it, what was signed. */
  @dappMethod()
  signAndExecuteTransaction(request: DappRequest, parameters: unknown): Promise<Paid> {
    const { transaction, account, chain } = readFields(parameters)
    // The options are fixed here: raw effects are what this form answers with, and the site has no
    // say in them.
    return this.pay({ request, transaction, account, chain, options: { showRawEffects: true } })
  }

  private async sign(asked: Parameters<ProviderApiSui['confirm']>[0]): Promise<Signed> {
    // `signOnly` stands after the spread, so nothing in `asked` can turn a signature into a
    // payment.
    const { signedTx } = await this.confirm({ ...asked, signOnly: true })
    const { rawTx, signature } = signedTx
    // Some accounts may give back a signed transaction without a separate signature. The site
    // can't use half an answer, so it gets an error.
    if (!signature) throw web3Errors.provider.unauthorized()
    return { rawTx, signature }
  }

  private async pay({
    options,
    ...asked
  }: Parameters<ProviderApiSui['confirm']>[0] & {
    options: SuiTransactionBlockResponseOptions
  }): Promise<Paid & { bytes: string; signature?: string }> {
    const { signedTx, ...account } = await this.confirm(asked)
    const { txid, rawTx: bytes, signature } = signedTx
    // Stays empty when the lookup fails. The site then still gets digest, bytes and signature,
    // just no effects.
    let found: Partial<SuiTransactionBlockResponse> = {}
    // It is paid: after an error, the site would ask for the same again.
    await runAndLogFailure('A paid transaction could not be looked up', async () => {
      // Loaded inside the guarded step, so that a module that can't be loaded doesn't turn a
      // finished payment into an error either.
      const { fetchPaidTransaction } = await import('./fetchPaidTransaction')
      found = await fetchPaidTransaction({ ...account, txid, options })
    })
    // `found` comes first: the digest, bytes and signature known from signing win over fields of
    // the same name in the node's answer.
    return { ...found, digest: txid, bytes, signature }
  }

  /**
   * Every check comes before the dialog, so a request that fails one is refused without the user
   * seeing anything. The order is account, address, chain, then the transaction itself.
   */
  private async confirm({
    request,
    transaction,
    account: wanted,
    chain,
    signOnly,
  }: {
    request: DappRequest
    transaction?: unknown
    /** As the site names it. */
    account?: unknown
    chain?: unknown
    /**
     * Left out, the transaction is sent as well as signed.
     */
    signOnly?: true
  }) {
    logRequest(request)
    // The first connected account answers for the site; others are not looked at.
    const [connected] = await this.getAccountsInfo(request)
    const { accountId, networkId = '' } = connected.accountInfo
    const { address: sender, chain: ownChain } = describeAccount(connected)
    const { address } = readFields(wanted)
    // Hex may be written in either case, so `0xAB` and `0xab` count as the same. A site that names
    // no address gets the connected account.
    if (address && String(address).toLowerCase() !== sender.toLowerCase()) {
      throw new KelvraLocalError('Sender address mismatch')
    }
    // What is meant for a test network would cost real coins.
    if (chain && chain !== ownChain) throw web3Errors.rpc.invalidParams(`The account is on ${ownChain}`)
    const { readSiteTransaction } = await import('./readSiteTransaction')
    const signedTx = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx: readSiteTransaction({ transaction, sender }),
      accountId,
      networkId,
      signOnly,
    })
    // The ids go back too, so that `pay` looks the transaction up with the account that has just
    // signed it.
    return { signedTx, accountId, networkId }
  }

  // Messages

  @dappMethod()
  async signMessage(request: DappRequest, parameters: unknown) {
    logRequest(request)
    const { messageSerialize } = readFields(parameters)
    const { accountId, networkId } = await this.getSiteAccount(request)
    // The message arrives as hex, is shown as hex with a prefix and goes back as base64:
    // `476f6f64` becomes `0x476f6f64` for the dialog and `R29vZA==` for the site. Hex that can't
    // be read is refused before the dialog opens.
    const message = readOrRefuse(() => hexToBytes(String(messageSerialize)))
    const signature = await this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: { type: EMessageTypesCommon.HEX_MESSAGE, message: `0x${bytesToHex(message)}` },
      accountId,
      networkId,
    })
    return { messageBytes: bytesToText(message, 'base64'), signature }
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<SuiEvent> => {
      // No site has asked for this, so a request is made up in the name of the page's origin. Each
      // page thus hears of the accounts connected to itself.
      const request = this.ofPage(origin, 'getAccounts')
      return { method: 'wallet_events_accountChanged', params: { accounts: await this.getAccounts(request) } }
    }, targetOrigin)
  }

  /** Its accounts say on which network they are. */
  notifyDappChainChanged(target: NotificationTarget): void {
    this.notifyDappAccountsChanged(target)
  }
}
