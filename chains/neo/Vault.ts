/*
 * Builds, changes and explains NEO N3 transactions whose heart is a script for the network's
 * virtual machine. A payment goes from buildEncodedTx through buildTransferInputs, which counts
 * the amount in smallest units, to buildTransferTransaction, which writes the script and has it
 * composed with a fresh block count. Calls from a site take their own way through
 * createInvokeInputs and createNeo3InvokeTx. Later steps keep no separate record of the transfer:
 * updateUnsignedTx and buildDecodedTx read it back from the script. A script that can't be read
 * back as a plain transfer keeps its bytes and is shown as a function call.
 */
import { base64 } from '@scure/base'
import { NEO_GAS_TOKEN_ADDRESS } from '@shared/constants/nativeCoins'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { InvalidAddress, KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { isBetweenOthers } from '../base/actions/isBetweenOthers'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { readOnlyTransfer } from '../base/payments/readOnlyTransfer'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { getScriptHash, readNeoAddress } from './addresses/neoAddress'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { normalizeContractParam } from './script/contractParams'
import { readTransferScript, writeTransferScript } from './script/transferScript'
import type { NeoTransfer } from './script/transferScript'
import { writeContractCalls } from './script/writeContractCalls'
import type { ContractCall } from './script/writeContractCalls'
import { attachFee } from './transactions/attachFee'
import { composeTransaction, getLastBlock } from './transactions/composeTransaction'
import { readEncodedTx, readSigner } from './transactions/NeoTransaction'
import type { NeoTransaction } from './transactions/NeoTransaction'
import { writeUnsignedTx } from './transactions/writeTransaction'
import { VaultNodeBase } from './VaultNodeBase'

/** With more rights than a transfer needs, the contract of a site's token could take everything else as well. */
const readTransfer = ({ script, signers }: NeoTransaction) =>
  signers.every(({ scopes }) => scopes === 'CalledByEntry' || scopes === '1')
    ? readTransferScript(base64.decode(script))
    : undefined

/** Works with NEO N3. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ hw: KeyringHardware })

  override async validateAddress(text: string): Promise<AddressValidation> {
    return readNeoAddress(text) ? acceptAddress(text) : refuseAddress()
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    // The prefix is required here, though readScriptHash also takes the 40 digits without it.
    return /^0x[\da-f]{40}$/i.test(text)
  }

  /** What a transfer moves, as contracts count it. */
  async buildTransferInputs({ transferInfo }: { transferInfo: TransferInfo }) {
    const { to: toAccountAddress, amount, tokenInfo } = transferInfo
    // Written as a negation so that undefined and NaN are refused too, since comparing them with 0
    // gives false. Zero decimals pass.
    if (!tokenInfo || !(tokenInfo.decimals >= 0)) throw new KelvraInternalError('Token decimals is required')
    const fromAccountAddress = await this.getAccountAddress()
    // With 8 decimals an amount of "1.5" becomes "150000000". An empty token address stands for
    // the native coin, so the hash of GAS takes its place.
    return {
      scriptHash: getScriptHash(fromAccountAddress),
      fromAccountAddress,
      toAccountAddress,
      tokenScriptHash: tokenInfo.address || NEO_GAS_TOKEN_ADDRESS,
      amountToTransfer: parseAmount({ amount, decimals: tokenInfo.decimals }).toString(),
      systemFee: '0',
      networkFee: '0',
    }
  }

  /**
   * Expects the amount already counted in smallest units: it is parsed with 0 decimals, so
   * "150000000" stays 150000000. Passing "1.5" of a token here would skip the scaling that
   * buildTransferInputs does.
   */
  async buildTransferTransaction({
    fromAddress: from,
    toAddress: to,
    tokenScriptHash,
    amount,
    ...fees
  }: {
    fromAddress: string
    toAddress: string
    tokenScriptHash: string
    /** In the smallest unit. */
    amount: string
    systemFee?: string
    networkFee?: string
  }): Promise<NeoTransaction> {
    // The scope is one of the two that readTransfer accepts. With a wider one, updateUnsignedTx
    // and buildDecodedTx would no longer take the result for a transfer.
    return composeTransaction({
      ...fees,
      signers: [{ account: getScriptHash(from), scopes: 'CalledByEntry' }],
      script: writeTransferScript({
        from,
        to,
        tokenScriptHash,
        units: parseAmount({ amount, decimals: 0 }),
      }),
      blockCount: await this.getBlockCount(),
    })
  }

  /** From what a site wants to call. */
  async createInvokeInputs({
    scriptHash,
    operation,
    args,
  }: {
    scriptHash: string
    operation: string
    args: unknown[]
  }): Promise<ContractCall> {
    // An address becomes the hash the contract wants, and a null argument stays null, to be pushed
    // as such when the script is written.
    return { scriptHash, operation, args: args.map(normalizeContractParam) }
  }

  /**
   * Takes the signers with the scopes they come with. If one is wider than CalledByEntry, even a
   * script that is a plain transfer is later described as a function call.
   */
  async createNeo3InvokeTx({
    invokeArgs,
    signers,
  }: {
    invokeArgs: ContractCall[]
    signers: unknown[]
  }): Promise<NeoTransaction> {
    // Signers and script are worked out before the block count is awaited, so an argument that
    // can't be written fails without asking a node.
    return composeTransaction({
      signers: signers.map(readSigner),
      script: writeCalls(invokeArgs),
      blockCount: await this.getBlockCount(),
    })
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<NeoTransaction> {
    const transferInfo = readOnlyTransfer(transfersInfo)
    // Checked before the account or the network is asked for anything, as a recipient that is no
    // address can't be put into the script.
    if (!readNeoAddress(transferInfo.to)) throw new InvalidAddress()
    const inputs = await this.buildTransferInputs({ transferInfo })
    return this.buildTransferTransaction({
      fromAddress: inputs.fromAccountAddress,
      toAddress: inputs.toAccountAddress,
      tokenScriptHash: inputs.tokenScriptHash,
      amount: inputs.amountToTransfer,
    })
  }

  /**
   * Puts a chosen fee and, for a payment of the whole balance, a new amount into the transaction.
   * It works on the fresh object that readEncodedTx gives, so the encodedTx handed in stays as it
   * was.
   */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    let encodedTx = readEncodedTx(unsignedTx.encodedTx)
    if (feeInfo) encodedTx = attachFee({ encodedTx, feeInfo })
    const transfer = readTransfer(encodedTx)
    // The largest amount is one of the native coin. Without the comparison, a transfer of another
    // token would get its units replaced by an amount of GAS.
    if (nativeAmountInfo?.maxSendAmount && transfer?.tokenScriptHash === NEO_GAS_TOKEN_ADDRESS) {
      // The decimals are those of the network's own coin: with 8 of them, a largest amount of
      // "2.5" gives 250000000 units.
      const { decimals } = await this.getNetwork()
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      // Sender, recipient and token come from the script just read, and only the units differ. The
      // fees and the last block stay.
      encodedTx = { ...encodedTx, script: base64.encode(writeTransferScript({ ...transfer, units })) }
    }
    return { ...unsignedTx, encodedTx }
  }

  /** A site knows its transaction as it is. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    if (!unsignedTx.transfersInfo?.length) return unsignedTx
    // Only the last block moves; nonce, fees and script are kept. The signature covers this field,
    // so renewing has to come before signing.
    const validuntilblock = getLastBlock(await this.getBlockCount())
    return { ...unsignedTx, encodedTx: { ...readEncodedTx(unsignedTx.encodedTx), validuntilblock } }
  }

  /**
   * Describes the transaction by its script. It falls back to a function call in two cases: the
   * script is no plain transfer, or describeTransfer gives nothing. isOfToken is true in the
   * second case only, which tells the two apart.
   */
  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    const transfer = readTransfer(encodedTx)
    const action = (transfer && (await this.describeTransfer(transfer))) ?? {
      ...describeCall({ encodedTx, from: owner }),
      isOfToken: transfer !== undefined,
    }
    // The work is identified by the script alone, so a new fee or last block leaves its input
    // unchanged, while another amount or recipient does not. For a function call there is no
    // recipient to give.
    return this.createDecodedTx({
      owner,
      to: action.assetTransfer?.to,
      actions: [action],
      encodedTx,
      workId: identifyWork(encodedTx.script),
    })
  }

  /** By what the script does, and not by what was asked for. Nothing for a token that nobody knows. */
  private async describeTransfer({
    from,
    to,
    tokenScriptHash: tokenIdOnNetwork,
    units,
  }: NeoTransfer): Promise<DecodedTxAction | undefined> {
    // A script can name any two accounts, so a transfer that does not concern this one is left to
    // the description as a function call.
    if (isBetweenOthers({ from, to, accountAddress: await this.getAccountAddress() })) return undefined
    const token = await this.getToken(tokenIdOnNetwork)
    if (!token) return undefined
    // A known token without decimals stops the decoding, because its units could not be turned
    // into an amount. An unknown token only leads to the fallback.
    if (typeof token.decimals !== 'number') throw new KelvraInternalError('Token decimals is required')
    const { logoURI: icon = '', symbol = '', name = '', isNative, decimals } = token
    // The reverse of the scaling done when building: 150000000 units with 8 decimals are shown as
    // "1.5".
    const amount = writeAmount({ units, decimals })
    const item = { from, to, amount, icon, symbol, name, tokenIdOnNetwork, isNative }
    return this.buildTxTransferAssetAction({ from, to, transfers: [item] })
  }
}

/**
 * Shows the whole unsigned transaction as hex where a function name would stand, as nothing more
 * exact is known of it. Being a const below the class, it works because the methods run only after
 * the module has loaded.
 */
const describeCall = ({ encodedTx, from }: { encodedTx: NeoTransaction; from: string }): DecodedTxAction => ({
  type: EDecodedTxActionType.FUNCTION_CALL,
  functionCall: {
    from,
    to: '',
    functionName: bytesHelpers.bytesToHex(writeUnsignedTx(encodedTx)),
    args: [],
  },
})

/**
 * Gives one error for whatever keeps the script from being written, such as a hash without 40
 * digits, an integer beyond 256 bits or an unknown type. The first error's own words are dropped.
 */
function writeCalls(calls: ContractCall[]): Uint8Array {
  try {
    return writeContractCalls(calls)
  } catch {
    throw new KelvraInternalError('Failed to create script')
  }
}
