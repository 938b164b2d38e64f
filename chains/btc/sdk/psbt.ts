import { Transaction } from '@scure/btc-signer'
import { isTaprootAddress, isTaprootPath } from '@shared/accounts/taproot'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BtcInputToSign } from '@shared/types/btcEncodedTx'
import type { DBAccount } from '@shared/types/dbAccount'
import { scriptPkToAddress } from './addresses'
import { getBtcForkNetwork } from './btcForkNetworks'
import type { BtcForkNetwork } from './btcForkNetworks'

const { bytesToHex, hexToBytes, toBuffer } = bytesHelpers

export const toPsbtNetwork = ({ code }: { code: string }): BtcForkNetwork => getBtcForkNetwork(code)

/** What other programs wrote into it stays there. */
export const parsePsbt = (psbtHex: string): Transaction =>
  Transaction.fromPSBT(hexToBytes(psbtHex), {
    allowUnknownInputs: true,
    allowUnknownOutputs: true,
    unknown: 'ignore',
  })

/** A PSBT comes as hex or as base64. */
export function formatPsbtHex(text: string): string {
  try {
    const hex = /^[0-9a-f]+$/i.test(text) ? text : bytesToHex(toBuffer(text, 'base64'))
    parsePsbt(hex)
    return hex
  } catch {
    throw new KelvraLocalError('invalid psbt')
  }
}

/** The output that an input spends, where the PSBT tells. */
function getPreviousOutput(
  psbt: Transaction,
  index: number,
): { script: Uint8Array; amount: bigint } | undefined {
  const { witnessUtxo, nonWitnessUtxo, index: vout = 0 } = psbt.getInput(index)
  return witnessUtxo ?? nonWitnessUtxo?.outputs[vout]
}

const listIndexes = (length: number) => Array.from({ length }, (_, index) => index)

type DecodedPsbt = {
  /** Without a value or an address where the PSBT doesn't tell what is spent. */
  inputInfos: { txid: string; vout: number; value?: bigint; address: string }[]
  /** The address is empty for a script that has none, which is then told as hex. */
  outputInfos: { address: string; value: bigint; script?: string }[]
  fee: number
}

export function decodedPsbt({
  psbt,
  psbtNetwork,
}: {
  psbt: Transaction
  psbtNetwork: BtcForkNetwork
}): DecodedPsbt {
  const inputInfos = listIndexes(psbt.inputsLength).map((at) => {
    const { txid = new Uint8Array(), index: vout = 0 } = psbt.getInput(at)
    const spent = getPreviousOutput(psbt, at)
    const address = spent ? findAddress(spent.script, psbtNetwork) : ''
    return { txid: bytesToHex(txid), vout, value: spent?.amount, address }
  })
  const outputInfos = listIndexes(psbt.outputsLength).map((at) => {
    const { script = new Uint8Array(), amount: value = 0n } = psbt.getOutput(at)
    const address = findAddress(script, psbtNetwork)
    return { address, value, ...(!address && { script: bytesToHex(script) }) }
  })
  const paid = outputInfos.reduce((sum, { value }) => sum + value, 0n)
  const spent = inputInfos.reduce((sum, { value = 0n }) => sum + value, 0n)
  return { inputInfos, outputInfos, fee: Number(spent - paid) }
}

function findAddress(script: Uint8Array, network: BtcForkNetwork): string {
  try {
    return scriptPkToAddress(script, network)
  } catch {
    return ''
  }
}

/**
 * The inputs that an account signs: its own, and from a provider that works for this account all that are open. Its own
 * taproot inputs are told their key, without which they can't be signed.
 */
export function getInputsToSignFromPsbt({
  psbt,
  psbtNetwork,
  account,
  isBtcWalletProvider,
}: {
  psbt: Transaction
  psbtNetwork: BtcForkNetwork
  account: Pick<DBAccount, 'address' | 'path' | 'pub'>
  isBtcWalletProvider?: boolean
}): BtcInputToSign[] {
  const isTaproot = isTaprootAddress(account.address) || isTaprootPath(account.path)
  return listIndexes(psbt.inputsLength).flatMap((index) => {
    const { finalScriptSig, finalScriptWitness, sighashType, tapInternalKey } = psbt.getInput(index)
    const spent = getPreviousOutput(psbt, index)
    if (!spent || finalScriptSig || finalScriptWitness) return []
    const isOwn = findAddress(spent.script, psbtNetwork) === account.address
    if (!isOwn && !isBtcWalletProvider) return []
    const publicKey = checkIsDefined(account.pub)
    if (isOwn && isTaproot && !tapInternalKey) {
      psbt.updateInput(index, { tapInternalKey: hexToBytes(publicKey).subarray(1) })
    }
    const sighashTypes = sighashType === undefined ? undefined : [sighashType]
    return [{ index, publicKey, address: account.address, sighashTypes }]
  })
}
