/*
 * Builds, refreshes, explains and prices transactions for Polkadot-like networks, on top of the
 * node queries in `VaultNodeBase`. A transfer becomes an encoded transaction with zero nonce and
 * tip, which `updateUnsignedTx` fills in later and `renewUnsignedTx` moves to a newer block. The
 * call inside is bytes that can be read only with the runtime they were written for, so each step
 * that touches it loads a runtime first. Transactions from a site keep their call, tip and block
 * through renewal and fee changes.
 */
import { base64 } from '@scure/base'
import { BigNumber } from 'bignumber.js'
import { InvalidAddress, KelvraLocalError, NotImplemented } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { findRuntime } from './client/loadRuntime'
import type { KnownRuntime } from './client/loadRuntime'
import { readAddress, writeAddress } from './addresses/dotAddress'
import { readEncodedTx } from './transactions/encodedTx'
import type { DotEncodedTx } from './transactions/encodedTx'
import { writeEra } from './core/era'
import { writeSignedTx } from './core/extrinsic'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { checkIsAssetId, readTransfer } from './transactions/transfers'
import { writeCall } from './transactions/writeCall'
import { VaultNodeBase } from './VaultNodeBase'

/**
 * Numbers are kept as hex text in the encoded transaction. `Number` reads them back where the
 * nonce or the spec version is needed.
 */
const toHex = (number: number | bigint) => hexHelpers.hexlify(number, { hexPad: 'left' })

/** By which rules of the network a transaction is written. */
const writeRules = ({ runtime, specName, specVersion, transactionVersion }: KnownRuntime) => ({
  specName,
  specVersion: toHex(specVersion),
  transactionVersion: toHex(transactionVersion),
  signedExtensions: runtime.extensions.map(({ identifier }) => identifier),
})

/** As long as a real one; its first byte names a scheme whose signatures have this length. */
const placeholderSignature = Uint8Array.of(1, ...Array.from({ length: 64 }, () => 0x42))

/** Works with Polkadot and the networks around it. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    hd: KeyringHd,
    hw: KeyringHardware,
    imported: KeyringImported,
  })

  /** An address of another network of the family is the same person's, who may have no access to this one. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    // `addressPrefix` is text in the network's settings, hence the conversion. An unreadable text
    // is refused without a reason, a readable one with another prefix for the reason 'network'.
    const [address, { addressPrefix }] = [readAddress(text), await this.getNetworkInfo()]
    if (address?.prefix === Number(addressPrefix)) return acceptAddress(text)
    return refuseAddress(address && 'network')
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return checkIsAssetId(text)
  }

  /** One key has another address on each network. */
  override async buildAccountAddressDetail({
    networkId,
    account,
    networkInfo: { addressPrefix },
    externalAccountAddress = '',
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const baseAddress = account.address || externalAccountAddress
    // An account without a stored key, such as one known by its address only, gets the key from
    // that address. With neither, the address is handed back unchanged and marked as not valid.
    const publicKey = account.pub || readAddress(baseAddress)?.publicKey
    const address = publicKey ? writeAddress({ publicKey, prefix: Number(addressPrefix) }) : baseAddress
    return {
      networkId,
      normalizedAddress: baseAddress,
      displayAddress: address,
      address,
      baseAddress,
      isValid: publicKey !== undefined,
      allowEmptyAddress: false,
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<DotEncodedTx> {
    // An empty list ends in the first error, since there is no recipient. Several transfers are
    // refused rather than cut down to the first.
    const [transfer, ...others] = transfersInfo
    if (!transfer?.to) throw new KelvraLocalError('Invalid transferInfo.to params')
    if (others.length > 0) throw new NotImplemented('One transaction can pay one recipient only')
    const { client, networkId } = this
    const [rules, genesisHash, block, address, { name }] = await Promise.all([
      client.getRuntime(),
      this.getGenesisHash(),
      client.getFinalBlock(),
      this.getAccountAddress(),
      this.getNetwork(),
    ])
    // `blockHash`, `blockNumber` and `era` must come from the same block: the signature covers the
    // hash of the block where the era begins, and the network derives that block from the era. A
    // final block is used because it can't be replaced by a fork.
    return {
      address,
      blockHash: block.blockHash,
      blockNumber: toHex(block.blockNumber),
      era: writeEra(block.blockNumber),
      genesisHash,
      method: writeCall({
        networkId,
        runtime: rules.runtime,
        transfer: await this.readTransferInfo(transfer),
      }),
      nonce: toHex(0),
      ...writeRules(rules),
      tip: toHex(0),
      version: 4,
      chainName: name,
      metadataRpc: '',
    }
  }

  /** What a site wants signed for another chain would move coins there. */
  override async _buildUnsignedTxFromEncodedTx(params: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx> {
    const { genesisHash } = readEncodedTx(params.encodedTx)
    // Only the site's hash is lowered here, so the entries of `genesisHashes` have to be in lower
    // case for a match.
    if (genesisHash.toLowerCase() === (await this.getGenesisHash())) return params
    throw new KelvraLocalError('The transaction is for another network')
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const tx = readEncodedTx(unsignedTx.encodedTx)
    // Changes are gathered apart and laid over the old transaction at the end, so whatever the
    // caller didn't pass keeps its value.
    const changes: Partial<DotEncodedTx> = {}
    if (nonceInfo) changes.nonce = toHex(nonceInfo.nonce)
    if (feeInfo) changes.feeInfo = feeInfo
    // The tip is typed in coins and stored in units: with 10 decimals, '0.5' becomes 5000000000. A
    // site's own tip is left alone.
    if (feeInfo?.feeDot && !tx.isFromDapp) {
      const { extraTipInDot: amount } = feeInfo.feeDot
      changes.tip = toHex(parseAmount({ amount, decimals: feeInfo.common.feeDecimals }))
    }
    if (nativeAmountInfo?.maxSendAmount) {
      const { runtime } = await this.client.getRuntime()
      const { decimals } = await this.getNetwork()
      const transfer = readTransfer({ runtime, method: tx.method })
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      // The maximum is an amount of the coin, parsed with the coin's decimals, so the call for an
      // asset must not take it over.
      if (transfer && transfer.assetId === undefined) {
        changes.method = writeCall({ networkId: this.networkId, runtime, transfer: { ...transfer, units } })
      }
    }
    // Writes into the caller's object and returns that same object. `Object.assign` skips an
    // undefined source, so without `nonceInfo` the earlier nonce remains.
    return Object.assign(unsignedTx, nonceInfo && { nonce: nonceInfo.nonce }, {
      encodedTx: { ...tx, ...changes },
    })
  }

  /** The wallet's own payments begin anew. A site's transaction stays the one that the site has made. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const tx = readEncodedTx(unsignedTx.encodedTx)
    if (tx.isFromDapp || !unsignedTx.transfersInfo?.length) return unsignedTx
    const [{ blockHash, blockNumber }, newest] = await Promise.all([
      this.client.getFinalBlock(),
      this.client.getRuntime(),
    ])
    // Moves all three block fields together. Nonce, tip and fee stay as they were.
    const renewed = { ...tx, blockHash, blockNumber: toHex(blockNumber), era: writeEra(blockNumber) }
    const specVersion = Number(tx.specVersion)
    // Under unchanged rules the old call bytes still mean the same, so they are kept.
    if (specVersion === newest.specVersion) return { ...unsignedTx, encodedTx: renewed }
    // The network has changed its rules since: the same bytes may mean something else.
    const earlier = findRuntime({ networkId: this.networkId, specVersion })
    // The old bytes are read with the runtime they were written for, then written anew with the
    // newest. The payment is given up when that runtime is no longer at hand, when the call is no
    // transfer, or when it names no amount because it sends everything.
    const transfer = earlier && readTransfer({ runtime: earlier.runtime, method: tx.method })
    if (transfer?.units === undefined) throw new KelvraLocalError('Go back and start this payment again')
    const method = writeCall({
      networkId: this.networkId,
      runtime: newest.runtime,
      transfer: { ...transfer, units: transfer.units },
    })
    return { ...unsignedTx, encodedTx: { ...renewed, ...writeRules(newest), method } }
  }

  override async buildDecodedTx({ unsignedTx, transferPayload }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { swapInfo, stakingInfo } = unsignedTx
    const tx = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    // Swap and staking details come first, because the call alone would show less than what the
    // user has asked for.
    const describe = async () => {
      if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
      if (stakingInfo) return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: owner })]
      const [transfer, network] = await Promise.all([this.readTransfer(tx), this.getNetwork()])
      return buildActions({
        transfer,
        from: owner,
        network,
        // Passed as a function so that the balance is asked for only when the transfer names no
        // amount.
        readAll: () => this.readAll({ tx, amount: transferPayload?.amountToSend }),
        getToken: (id) => this.findToken({ id, unsignedTx }),
        buildTransfer: this.buildTransferAction,
      })
    }
    const actions = await describe()
    return this.createDecodedTx({
      owner,
      to: actions[0]?.assetTransfer?.to,
      nonce: Number(tx.nonce),
      actions,
      feeInfo: tx.feeInfo,
      encodedTx: tx,
    })
  }

  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown }> {
    if (encodedTx == null) return { encodedTx: undefined }
    const { runtime } = await this.client.getRuntime()
    const tx = readEncodedTx(encodedTx)
    // The network's fee depends on the length too, so the transaction is priced with a signature
    // of full size. The result is text because `estimateFeeByRpc` drops anything that isn't a
    // string.
    return { encodedTx: base64.encode(writeSignedTx({ runtime, tx, signature: placeholderSignature })) }
  }

  private async readTransferInfo({ to, amount, tokenInfo, keepAlive }: TransferInfo) {
    // Stops an address of another network before any call is written for it.
    if (!(await this.validateAddress(to)).isValid) throw new InvalidAddress()
    // An asset is counted in its own decimals, the coin in the network's: '1.5' is 1500000 units
    // with 6 decimals but 15000000000 with 10. A token without an address is paid as the coin.
    if (tokenInfo && !tokenInfo.isNative && tokenInfo.address) {
      const { address: assetId, decimals } = tokenInfo
      return { assetId, to, units: parseAmount({ amount, decimals }), keepAlive }
    }
    const { decimals } = await this.getNetwork()
    return { to, units: parseAmount({ amount, decimals }), keepAlive }
  }

  /** The coin as the send page knows it, or else by the id that the network gives it. */
  private async findToken({ id, unsignedTx }: { id: string; unsignedTx: UnsignedTx }) {
    const chosen = unsignedTx.transfersInfo?.[0]?.tokenInfo
    // The empty id stands for the coin. The chosen token is used only if it is native, so that an
    // asset's details never describe a coin payment.
    if (!id && chosen?.isNative) return chosen
    const { nativeTokenAddress = '' } = await this.getNetworkInfo()
    const tokenIdOnNetwork = id || nativeTokenAddress
    return this.getToken(tokenIdOnNetwork)
  }

  /** What somebody asked to send, or else the balance; the fee comes off it. */
  private async readAll({ tx, amount }: { tx: DotEncodedTx; amount?: string }): Promise<string> {
    const { decimals } = await this.getNetwork()
    const whole =
      amount ?? writeAmount({ units: (await this.client.getAccount(tx.address)).available, decimals })
    const { gasLimit = 0, gasPrice = 0 } = tx.feeInfo?.gas ?? {}
    // With 10 coins, a limit of 156000000 and a price of 0.0000000001, the fee is 0.0156 and
    // 9.9844 is left. A fee above the balance gives 0, an unknown fee takes nothing off, and
    // `toFixed` avoids exponents in the text.
    return BigNumber.max(0, toDecimal(whole).minus(toDecimal(gasLimit).times(gasPrice))).toFixed()
  }
}
