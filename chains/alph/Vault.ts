/*
 * Takes an Alephium payment from a draft to what the user is shown. buildEncodedTx writes a
 * request, not yet a transaction; updateUnsignedTx puts the chosen fee and a largest amount into
 * it, and renewUnsignedTx has it built and keeps the bytes in rawTxUnsigned. buildDecodedTx
 * describes what leaves the account, and names the coins once those bytes are there. Requests of
 * sites take the same path, except that one which is already built keeps its fee.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { KelvraLocalError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../base/actions/describeTokenTransfer'
import { identifyWork } from '../base/actions/identifyWork'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { describeCoin } from '../base/coins/describeCoin'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { checkRunsScript, listMovements } from './actions/listMovements'
import { listWarnings } from './actions/listWarnings'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { buildTransfer, readOnlyTransfer } from './transactions/buildTransfer'
import { DUST, sumSpendable, toCoin } from './transactions/coins'
import { EAlphTxType, readEncodedTx } from './transactions/encodedTx'
import type { AlphDestination, EncodedTxAlph } from './transactions/encodedTx'
import { readUnsignedTx } from './transactions/readUnsignedTx'
import { serializeUnsignedTransaction } from './transactions/serializeUnsignedTransaction'
import { toTokenAddress, toTokenId } from './transactions/tokenIds'
import { validateAlphAddress } from './addresses/validateAlphAddress'
import { VaultNodeBase } from './VaultNodeBase'

/** In the smallest unit: kept for the fee while nobody has told it yet. */
const MAX_GAS_AMOUNT = 10n ** 16n

/**
 * By the type of a request, the method of the SDK's transaction builder that makes it. A type
 * without an entry here would reach the fee estimate as undefined.
 */
const builders = {
  Transfer: 'buildTransferTx',
  DeployContract: 'buildDeployContractTx',
  ExecuteScript: 'buildExecuteScriptTx',
  UnsignedTx: 'buildUnsignedTx',
}

/** Works with Alephium, whose nodes build the transactions. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    hw: KeyringHardware,
    external: KeyringExternal,
  })

  override async validateAddress(text: string): Promise<AddressValidation> {
    return validateAlphAddress(text)
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    try {
      // An empty id means no as well as an error does: '' stands for the coin itself, as in
      // getToken('') below.
      return toTokenId(text) !== ''
    } catch {
      return false
    }
  }

  override async buildEncodedTx({ transfersInfo }: BuildEncodedTxParams): Promise<EncodedTxAlph> {
    const transfer = readOnlyTransfer(transfersInfo)
    const [signerAddress, { decimals }] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    // There is one destination for the one transfer, and updateUnsignedTx counts on that: it
    // rewrites the amount of the first only. The fee is missing until then.
    const destinations = [buildTransfer({ transfer, decimals })]
    return { type: EAlphTxType.Transfer, params: { signerAddress, signerKeyType: 'default', destinations } }
  }

  override async _buildUnsignedTxFromEncodedTx(
    params: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>,
  ): Promise<UnsignedTx> {
    const [{ isMaxSend = false, tokenInfo } = {}] = params.transfersInfo ?? []
    // Only the whole balance of the coin itself needs the sum of the coins. A transfer without
    // tokenInfo counts as one of the coin, and without any transfer isMaxSend falls back to false.
    if (!isMaxSend || (tokenInfo && !tokenInfo.isNative)) return params
    const [owner, { decimals }] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    const coins = await this.fetchCoins(owner)
    return { ...params, spendable: writeAmount({ units: sumSpendable(coins), decimals }) }
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Fee and amount are written into params below. The clone keeps the caller's request as it
    // was.
    const encodedTx = structuredClone(readEncodedTx(unsignedTx.encodedTx))
    const { type, params } = encodedTx
    // What is built already has its fee.
    if (type === EAlphTxType.UnsignedTx) return unsignedTx
    if (feeInfo) {
      const { gas, common } = feeInfo
      // The transaction may bring a fee of its own, which nobody was shown.
      if (!gas) throw new KelvraLocalError('The fee has no price of gas')
      // The price comes in whole coins and leaves in the smallest unit: with 18 decimals,
      // '0.0000001' becomes '100000000000'. The amount of gas is a plain count, hence its 0
      // decimals.
      params.gasPrice = parseAmount({ amount: gas.gasPrice, decimals: common.feeDecimals }).toString()
      params.gasAmount = Number(parseAmount({ amount: gas.gasLimit, decimals: 0 }))
    }
    const [destination] = type === EAlphTxType.Transfer ? params.destinations : []
    // With tokens in the destination, the coins only go along with them and aren't the amount that
    // the user wants at its largest, so they stay.
    if (nativeAmountInfo?.maxSendAmount && destination && !destination.tokens) {
      const { decimals } = await this.getNetwork()
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      destination.attoAlphAmount = units.toString()
    }
    return { ...unsignedTx, encodedTx }
  }

  /** A whole balance leaves nothing for the fee, and couldn't be built: the estimate is of a little less. */
  override async buildEstimateFeeParams({ encodedTx }: { encodedTx?: unknown }) {
    if (encodedTx === undefined) return {}
    const { accountId, networkId, backgroundApi } = this
    const account = await this.getAccount()
    defaultLogger.account.account.printAccount({ account })
    const { type, params } = structuredClone(readEncodedTx(encodedTx))
    const [destination] = type === EAlphTxType.Transfer ? params.destinations : []
    if (destination) {
      const { serviceAccountProfile } = backgroundApi
      // Only the request comes in here, without the transfer's isMaxSend. That it is of the whole
      // balance shows just by comparing the two.
      const { balance } = await serviceAccountProfile.fetchAccountDetails({ accountId, networkId })
      // MAX_GAS_AMOUNT is 0.01 ALPH at 18 decimals. A balance of 5 ALPH is thus estimated as 4.99
      // less DUST, and one of 0.005 as '0', since the difference is negative. The request that
      // will be signed doesn't change: this is a clone.
      const left = BigInt(destination.attoAlphAmount) - MAX_GAS_AMOUNT - DUST
      if (balance === destination.attoAlphAmount) {
        destination.attoAlphAmount = left > 0n ? left.toString() : '0'
      }
    }
    // What follows the spread wins over fields of the same name in params, so a site's request
    // can't put another key in place of the account's.
    return {
      encodedTx: {
        ...params,
        type: builders[type],
        networkId: 'mainnet',
        fromPublicKey: account.pub,
        fromPublicKeyType: 'default',
      },
    }
  }

  /** Only now the node chooses the coins: others may be spent meanwhile. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { networkId, backgroundApi } = this
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { pub: publicKey } = await this.getAccount()
    const built = await serializeUnsignedTransaction({ encodedTx, publicKey, networkId, backgroundApi })
    // Which coins the node took is read from the inputs of the transaction that it built.
    const coins = readUnsignedTx(built.unsignedTx).inputs.map(({ outputRef }) => toCoin(outputRef))
    // Awaited before the bytes are handed back: when the check rejects, the caller gets nothing to
    // sign.
    await checkCoinsAreFree({ vault: this, coins, uuid: unsignedTx.uuid })
    return { ...unsignedTx, rawTxUnsigned: built.unsignedTx }
  }

  override async buildDecodedTx({
    unsignedTx: { rawTxUnsigned, ...unsignedTx },
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    const movements = listMovements(encodedTx)
    const actions = await Promise.all(
      movements.map((movement) => this.describeMovement({ movement, owner, unsignedTx })),
    )
    // Only the first recipient is named for the whole payment. It is '' for a contract or a
    // script, and when nothing leaves the account.
    const to = movements[0]?.address ?? ''
    // The unknown action stands beside the known ones when a script runs, as their amounts may not
    // be all that goes. It stands alone when there are no movements, so the list of actions is
    // never empty.
    if (actions.length === 0 || checkRunsScript(encodedTx)) {
      actions.push({ type: EDecodedTxActionType.UNKNOWN, unknownAction: { from: owner, to } })
    }
    // Before renewUnsignedTx has run there are no bytes and so no inputs: the payment is described
    // all the same, with an empty list of coins.
    const { inputs = [] } = rawTxUnsigned ? readUnsignedTx(rawTxUnsigned) : {}
    const alerts = listWarnings(movements)
    // The fee isn't part of the work: the same transfer at twice the gas price gives identifyWork
    // the same input, and so can be recognized.
    const { gasAmount: _amount, gasPrice: _price, ...work } = encodedTx.params
    return this.createDecodedTx({
      owner,
      to,
      actions,
      encodedTx,
      workId: identifyWork(work),
      extraInfo: { coins: inputs.map(({ outputRef }) => describeCoin(toCoin(outputRef))) },
      ...(alerts.length > 0 && { txDisplay: { title: '', components: [], alerts } }),
    })
  }

  /** A token, and the coins that go along with it. */
  private async describeMovement({
    movement: { address: to, attoAlphAmount: units, tokens = [] },
    owner: from,
    unsignedTx,
  }: {
    /**
     * Amounts are texts in the smallest unit. The address is '' where no recipient can be named.
     */
    movement: AlphDestination
    owner: string
    unsignedTx: UnsignedTx
  }): Promise<DecodedTxAction> {
    const [network, coin] = await Promise.all([this.getNetwork(), this.getToken('')])
    const transfers = await Promise.all(
      tokens.map(async ({ id, amount }) => {
        // The transfer has the token's address and the movement its id, so the address is turned
        // into an id before they are compared.
        const sent = unsignedTx.transfersInfo?.find(
          ({ tokenInfo }) => tokenInfo && !tokenInfo.isNative && toTokenId(tokenInfo.address) === id,
        )
        // What came with the transfer saves a look-up. A site's request has no such entry, and if
        // getToken finds nothing either, the bare id stands for the address.
        const token = sent?.tokenInfo ?? (await this.getToken(toTokenAddress(id)))
        return describeTokenTransfer({ token, id: token?.address ?? id, from, to, units: amount })
      }),
    )
    // Coins come after the tokens, in the same action. Tokens that go without any coins would
    // otherwise show a second transfer of 0.
    if (units !== '0') transfers.push(describeCoinTransfer({ token: coin, network, from, to, units }))
    return this.buildTxTransferAssetAction({ from, to, transfers })
  }
}
