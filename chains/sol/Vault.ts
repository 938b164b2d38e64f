/*
 * Builds, reprices, renews and describes Solana transactions, and checks addresses, keys and
 * signed messages. An encoded transaction is a string that the methods turn into a message with
 * readMessage, change, and write back with writeMessage. A payment goes from buildEncodedTx
 * through updateUnsignedTx, and renewUnsignedTx can give it a newer blockhash and note in the
 * payload how long that lasts, which buildDecodedTx saves with the history. A transaction that
 * already bears a signature is left as it is throughout, because signatures cover the exact bytes.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { address, blockhash, createNoopSigner, isAddress } from '@solana/kit'
import type { Instruction, TransactionSigner } from '@solana/kit'
import { getTransferSolInstruction } from '@solana-program/system'
import { InvalidAddress, KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { readOrder } from '../base/actions/readOrder'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { hasOneCase } from '../base/addresses/hasOneCase'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { askInTime } from '../base/nodes/askInTime'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { listWarnings } from './actions/listWarnings'
import { takesUnordered } from './actions/takesUnordered'
import { checkIsSigned, readEncodedTx, readTxid } from './transactions/encodedTx'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringQr } from './keyrings/KeyringQr'
import { verifySignature } from './messages/verifySignature'
import { findTokenTransfer } from './transactions/accountSteps'
import { findPayee } from './transactions/findPayee'
import { buildTx } from './transactions/buildTx'
import {
  BASE_FEE,
  COMPUTE_UNIT_PRICE_DECIMALS,
  hasComputeUnitPrice,
  MIN_PRIORITY_FEE,
  MOST_COMPUTE_UNITS,
  readComputeUnitLimit,
  readComputeUnitPrice,
  writeComputeUnitPrice,
} from './transactions/computeBudget'
import { isTxOverSize, listInstructions, readMessage, writeMessage } from './transactions/message'
import type { SolanaInstruction } from './transactions/message'
import { pickComputeUnitLimit } from './transactions/pickComputeUnitLimit'
import { readInstructions } from './transactions/readInstructions'
import { isNonceAdvance, writeSolAmount } from './transactions/solTransfers'
import { buildTokenTransfer, readOpening, TOKEN_ACCOUNT_BYTES } from './transactions/tokenTransfers'
import { SOL_PAYMENT_UNITS, VaultNodeBase } from './VaultNodeBase'

/** What the network knows an NFT by. Its collection has an address, too. */
const findMint = ({ nftId, nftAddress }: NonNullable<TransferInfo['nftInfo']>): string =>
  isAddress(nftId) ? nftId : nftAddress

/** A swap that comes ready made from the exchange may be waited with for as long as a payment. */
const isSwapOfOurs = ({ swapInfo }: Pick<UnsignedTx, 'swapInfo'>): boolean =>
  swapInfo?.swapBuildResData.OKXTxObject !== undefined

/** Works with Solana. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    qr: KeyringQr,
    hw: KeyringHardware,
    external: KeyringExternal,
  })

  /** Also those of programs, which have no key. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    if (!isAddress(text)) return refuseAddress()
    // Base58 tells upper from lower case, so an address can be well formed and still have lost its
    // case on the way. That gets a reason of its own.
    return hasOneCase(text) ? refuseAddress('oneCase') : acceptAddress(text)
  }

  /** Wallets exchange both halves of the pair. A slip of the pen shows in halves that don't belong together. */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    try {
      const pair = base58.decode(text.trim())
      const key = pair.slice(0, 32)
      // The pair is 64 bytes: 32 of the private key, then 32 of the public key. The public key is
      // derived anew from the first half and compared with the second, and only the first half is
      // returned, as 64 hex digits. A character outside base58 makes the decoding throw, which
      // ends as undefined as well.
      const { bytesToHex } = bytesHelpers
      const isPair =
        pair.length === 64 && bytesToHex(ed25519.getPublicKey(key)) === bytesToHex(pair.slice(32))
      return isPair ? bytesToHex(key) : undefined
    } catch {
      return undefined
    }
  }

  override async verifyMessage({
    message,
    address: signerAddress,
    signature: text,
  }: {
    message: string
    address: string
    signature: string
  }): Promise<{ valid: boolean }> {
    // A signature or address that can't be decoded counts as an invalid signature, not as an
    // error.
    try {
      const [signature, bytes] = [base58.decode(text), bytesHelpers.utf8ToBytes(message)]
      return { valid: verifySignature({ signature, bytes, signerAddress }) }
    } catch {
      return { valid: false }
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<string> {
    if (transfersInfo.length === 0) throw new KelvraInternalError()
    const { networkId, backgroundApi, client } = this
    const payer = await this.getAccountAddress()
    // This signer has an address but no key. It marks the payer as one who must sign, and the
    // keyring signs later.
    const sender = createNoopSigner(address(payer))
    // Nothing here depends on another result, so all of it is asked for at once. A failure rejects
    // the whole build, except in the search for the emptying limit: without that, the usual choice
    // of a limit below still works.
    const [{ payments }, transfers, lifetime, emptyingLimit] = await Promise.all([
      backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress: payer }),
      Promise.all(transfersInfo.map((transfer) => this.buildTransfer({ transfer, sender }))),
      client.getLatestBlockHash(),
      this.findLimitOfLast({ transfersInfo, payer }).catch(() => undefined),
    ])
    // Two payments of SOL need twice SOL_PAYMENT_UNITS. With many transfers the sum could pass
    // what one transaction may ask for, so it stops at MOST_COMPUTE_UNITS.
    const least = Math.min(
      transfers.reduce((sum, { units }) => sum + units, 0),
      MOST_COMPUTE_UNITS,
    )
    // The limit that empties the account goes first, because another one would change the fee and
    // with it what is left over.
    const computeUnitLimit =
      emptyingLimit ?? pickComputeUnitLimit({ least, payments: Object.values(payments) })
    const instructions = transfers.flatMap((transfer) => transfer.instructions)
    return buildTx({ payer, instructions, computeUnitLimit, lifetime })
  }

  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
    swapInfo,
  }: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>): Promise<UnsignedTx> {
    // The result isn't used. The call is there to throw on a transaction that can't be read,
    // before anything is built around it.
    readMessage(encodedTx)
    const payload = { feePayer: await this.getAccountAddress() }
    const unsignedTx = { encodedTx, transfersInfo, swapInfo, payload }
    return isSwapOfOurs(unsignedTx) ? this.renewUnsignedTx(unsignedTx) : unsignedTx
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    feeInfoEditable = true,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { encodedTx } = unsignedTx
    // A new price or amount would change the message and make the signatures in it worthless.
    if (checkIsSigned(encodedTx)) return unsignedTx
    let message = readMessage(encodedTx)
    // The most that can be sent is known once the fee is, so the amount is put into the finished
    // message here instead of being built again.
    if (nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      const lamports = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      message = writeSolAmount({ message, lamports })
    }
    if (feeInfoEditable && feeInfo && !(await this.checkIsPriceDisabled())) {
      const { feeSol } = feeInfo
      // The transaction may bring a price of its own, which nobody was shown.
      if (!feeSol) throw new KelvraInternalError('The fee has no price of compute units')
      // The price is already in whole micro-lamports, hence no decimals.
      const microLamports = parseAmount({ amount: feeSol.computeUnitPrice, decimals: 0 })
      const priced = writeComputeUnitPrice({ message, microLamports })
      // One without room for a price pays less, and still goes out.
      if (!isTxOverSize(priced)) message = priced
    }
    // Changes the object that the caller passed in, unlike renewUnsignedTx, which returns a copy.
    // Whoever holds the same object sees the new transaction, too.
    return Object.assign(unsignedTx, { encodedTx: writeMessage(message) })
  }

  /** A site that names no price, or a hopeless one, would have its transaction wait for long. */
  override async attachFeeInfoToDAppEncodedTx({
    encodedTx,
    feeInfo,
  }: {
    encodedTx: unknown
    feeInfo?: Pick<FeeInfoUnit, 'feeSol'>
  }): Promise<string> {
    const message = readMessage(encodedTx)
    // Whoever signs beside the account has agreed to these very bytes.
    const isShared = message.header.numSignerAccounts > 1 || checkIsSigned(encodedTx)
    // No new transaction is offered when others sign along, when one signature is already there or
    // when prices are switched off for the account.
    if (isShared || (await this.checkIsPriceDisabled())) return ''
    // A price that is high enough stays as the site chose it.
    if (readComputeUnitPrice(message) >= MIN_PRIORITY_FEE) return writeMessage(message)
    // A price from the fee info goes first. The node is asked for recent fees only without one.
    const price =
      feeInfo?.feeSol?.computeUnitPrice ??
      String(await this.client.getRecentMaxPrioritizationFees([await this.getAccountAddress()]))
    const microLamports = parseAmount({ amount: price, decimals: 0 })
    const priced = writeComputeUnitPrice({ message, microLamports })
    // The price is an instruction of its own and takes room. A transaction that would outgrow the
    // size limit by it isn't replaced.
    return isTxOverSize(priced) ? '' : writeMessage(priced)
  }

  /** The wallet's own payments get a new blockhash. A site's transaction keeps the one that the site knows it by. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { encodedTx, transfersInfo = [], payload } = unsignedTx
    const isOurs = transfersInfo.length > 0 || isSwapOfOurs(unsignedTx)
    if (!isOurs || checkIsSigned(encodedTx)) return unsignedTx
    const { recentBlockhash, lastValidBlockHeight } = await this.client.getLatestBlockHash()
    // Only the blockhash is exchanged, so instructions, amount and price stay as they were.
    const message = { ...readMessage(encodedTx), lifetimeToken: blockhash(recentBlockhash) }
    return {
      ...unsignedTx,
      encodedTx: writeMessage(message),
      payload: { ...payload, lastValidBlockHeight },
    }
  }

  override async buildDecodedTx({
    unsignedTx,
    transferPayload,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { client, getToken } = this
    const { encodedTx, swapInfo } = unsignedTx
    const message = readMessage(encodedTx)
    const [network, owner] = await Promise.all([this.getNetwork(), this.getAccountAddress()])
    // A swap is described from swapInfo, so its instructions aren't read. With the empty list, no
    // opened accounts and no warnings are looked for either.
    const instructions = swapInfo ? [] : await readInstructions({ client, message })
    const [actions, opened, alerts] = await Promise.all([
      this.describeActions({ unsignedTx, transferPayload, instructions }),
      this.findOpened(instructions),
      saveToLocalHistory ? [] : listWarnings({ client, instructions, getToken }),
    ])
    const { decimals, symbol } = network
    // The rent is named only where the first action is a transfer.
    const hasRent = opened.length > 0 && actions[0]?.assetTransfer !== undefined
    // Each new token account has to hold the least balance. If that is 2039280 lamports, two new
    // accounts make 4078560, which is written as 0.00407856 with 9 decimals.
    const units = hasRent ? (await client.getLeastBalance(TOKEN_ACCOUNT_BYTES)) * BigInt(opened.length) : 0n
    const rent = { amount: writeAmount({ units, decimals }), amountValue: units.toString(), symbol }
    const extraInfo = {
      ...(hasRent && { createTokenAccountFee: rent }),
      ...(saveToLocalHistory && (await this.findEnd(unsignedTx))),
    }
    // The first static account of a Solana message pays the fee and signs, so it may differ from
    // the owner in a transaction from a site.
    return this.createDecodedTx({
      txid: readTxid(readEncodedTx(encodedTx)),
      owner,
      signer: message.staticAccounts[0] ?? owner,
      to: actions[0]?.assetTransfer?.to,
      actions,
      encodedTx,
      extraInfo: Object.keys(extraInfo).length > 0 ? extraInfo : null,
      ...(alerts.length > 0 && { txDisplay: { title: '', components: [], alerts } }),
    })
  }

  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    const message = readMessage(unsignedTx.encodedTx)
    const { client } = this
    const { staticAccounts, header } = message
    // Who signs stands in the message itself, also where a lookup table can't be had.
    const instructions = await askInTime(() => readInstructions({ client, message }))
    // If the instructions can't be had in time, those in the message itself have to do. Signing
    // accounts stand first among the static ones, so with two signers the slice takes the first
    // two.
    return takesUnordered({
      instructions: instructions ?? listInstructions(message),
      owner: await this.getAccountAddress(),
      signers: staticAccounts.slice(0, header.numSignerAccounts),
      order: readOrder(unsignedTx),
      findTransfer: (instruction) => askInTime(() => findTokenTransfer({ client, instruction })),
    })
  }

  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown; estimateFeeParams?: EstimateFeeParams }> {
    // Without a transaction there is nothing to estimate, and null is treated like undefined.
    if (encodedTx == null) return { encodedTx: undefined }
    const given = readMessage(encodedTx)
    // The price that will be written takes units, too.
    const message = hasComputeUnitPrice(given)
      ? given
      : writeComputeUnitPrice({ message: given, microLamports: 0n })
    // The transaction goes back as it came; the price of 0 was added just to count its units. The
    // base fee is due for each signature, so a BASE_FEE of 5000 and two signers would make
    // "10000".
    return {
      encodedTx,
      estimateFeeParams: {
        estimateFeeParamsSol: {
          baseFee: String(BASE_FEE * message.header.numSignerAccounts),
          computeUnitPriceDecimals: COMPUTE_UNIT_PRICE_DECIMALS,
          computeUnitLimit: String(readComputeUnitLimit(message)),
        },
      },
    }
  }

  /** Where the amount was typed so that only the fee is left. */
  private async findLimitOfLast({
    transfersInfo: [{ to, amount, tokenInfo, nftInfo, isMaxSend }, ...others],
    payer,
  }: {
    transfersInfo: TransferInfo[]
    payer: string
  }): Promise<number | undefined> {
    const isOfSol = !nftInfo && (!tokenInfo || tokenInfo.isNative)
    // Tokens leave the SOL balance alone, and paying oneself doesn't empty the account. With
    // isMaxSend, updateUnsignedTx writes the amount later, so the typed one says nothing about
    // what will be left.
    if (!isOfSol || isMaxSend || others.length > 0 || to === payer) return undefined
    const [{ decimals }, balance] = await Promise.all([this.getNetwork(), this.client.getBalance(payer)])
    // What is left over is all that the fee can be. A balance of 1000000 lamports and an amount of
    // 990000 leave 10000. The difference is negative when more is typed than is there.
    return this.findEmptyingLimit(balance - parseAmount({ amount, decimals }))
  }

  private async buildTransfer({
    transfer: { to, amount, tokenInfo, nftInfo },
    sender,
  }: {
    transfer: TransferInfo
    sender: TransactionSigner
  }): Promise<{ instructions: Instruction[]; units: number }> {
    if (!isAddress(to)) throw new InvalidAddress()
    const { client } = this
    // NFTs go the way of tokens: they are tokens with 0 decimals, so an amount of "1" is one unit.
    // A transfer with neither kind of info is a payment of SOL.
    if (nftInfo || (tokenInfo && !tokenInfo.isNative)) {
      const { address: mint, decimals } = nftInfo
        ? { address: findMint(nftInfo), decimals: 0 }
        : checkIsDefined(tokenInfo)
      const units = parseAmount({ amount, decimals })
      // The second promise is there for its effect on the client, and its failure doesn't stop the
      // payment.
      const [transfer] = await Promise.all([
        buildTokenTransfer({ client, sender, to, mint, amount: units, decimals }),
        // The client keeps it: the confirmation may have to name the rent without a connection.
        client.getLeastBalance(TOKEN_ACCOUNT_BYTES).catch(() => undefined),
      ])
      return transfer
    }
    // An address that nothing has been paid to yet may have no account. The optional chaining
    // below lets it through, so new addresses can be paid.
    const [{ decimals }, account] = await Promise.all([
      this.getNetwork(),
      client.getAccountInfo({ address: to }),
    ])
    // Nobody has a key to a program or a token itself: what they are paid is gone. An account for tokens keeps it, too.
    const isOfToken = account?.token?.type === 'mint' || account?.token?.type === 'account'
    if (account?.isProgram || isOfToken) throw new InvalidAddress()
    const lamports = parseAmount({ amount, decimals })
    const payment = getTransferSolInstruction({ source: sender, destination: to, amount: lamports })
    return { instructions: [payment], units: SOL_PAYMENT_UNITS }
  }

  private async describeActions({
    unsignedTx: { encodedTx, transfersInfo = [], swapInfo, stakingInfo },
    transferPayload,
    instructions,
  }: BuildDecodedTxParams & { instructions: SolanaInstruction[] }): Promise<DecodedTxAction[]> {
    // What the wallet knows about its own swap or staking goes before the instructions, which
    // would show just the single steps.
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    if (stakingInfo) {
      const accountAddress = await this.getAccountAddress()
      return [await this.buildInternalStakingAction({ stakingInfo, accountAddress })]
    }
    const { accountId, networkId, backgroundApi, client } = this
    const account = { accountId, networkId }
    // Tells findPayee whom this payment is for and with which mint.
    const payments = transfersInfo.map(({ to, tokenInfo, nftInfo }) => ({
      to,
      mint: nftInfo ? findMint(nftInfo) : (tokenInfo?.address ?? ''),
    }))
    return buildActions({
      instructions,
      owner: await this.getAccountAddress(),
      payer: readMessage(encodedTx).staticAccounts[0] ?? '',
      network: await this.getNetwork(),
      client,
      isNFT: transferPayload?.isNFT,
      getToken: this.getToken,
      // Only an NFT that this very payment sends is looked up, by the collection and id that came
      // with it. For any other mint the answer is undefined.
      getNFT: async (mint) => {
        const sent = transfersInfo.find(({ nftInfo }) => nftInfo && findMint(nftInfo) === mint)?.nftInfo
        const nft = sent && { collectionAddress: sent.nftAddress, nftId: sent.nftId }
        return nft && backgroundApi.serviceNFT.getNFT({ ...account, ...nft })
      },
      // The account here is a token account, not the wallet's account from above. Its holder is
      // sought among the payees first and asked of the node only if it isn't found there.
      getTokenHolder: async (account) =>
        (await findPayee({ account, payments })) ?? client.getTokenHolder(account),
      buildTransfer: this.buildTransferAction,
    })
  }

  /**
   * Sites have accounts opened to be safe, also those that are there. Only new ones cost something, and what no node tells
   * of may be one.
   */
  private async findOpened(instructions: SolanaInstruction[]): Promise<string[]> {
    // The set counts an account once even if several instructions open it, since its rent is paid
    // once. Steps that open nothing give an empty list, which flatMap drops.
    const accounts = new Set(instructions.flatMap((step) => readOpening(step)?.account ?? []))
    const found = await Promise.all(
      [...accounts].map(async (account) => {
        const found = await this.client.getAccountInfo({ address: account }).catch(() => undefined)
        // An address that exists but isn't a token account yet still counts as new.
        return found?.token ? [] : [account]
      }),
    )
    return found.flat()
  }

  /** A blockhash that somebody else has chosen is over no later than the newest one. */
  private async findEnd({ encodedTx, payload }: UnsignedTx): Promise<{ lastValidBlockHeight?: unknown }> {
    // Left in the payload by renewUnsignedTx, it belongs to the very blockhash in the transaction
    // and is more exact than the newest one asked for below.
    if (payload?.lastValidBlockHeight !== undefined)
      return { lastValidBlockHeight: payload.lastValidBlockHeight }
    // In place of a blockhash, it has a number of its own, which lasts until it is used.
    if (listInstructions(readMessage(encodedTx)).some(isNonceAdvance)) return {}
    const { lastValidBlockHeight } = await this.client.getLatestBlockHash()
    return { lastValidBlockHeight }
  }
}
