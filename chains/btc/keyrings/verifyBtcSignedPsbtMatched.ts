/*
 * Compares a PSBT that was sent out for signing with the one that came back. Each is parsed from
 * hex and reduced to three texts, which are compared in the order inputs, outputs, global map. The
 * first that differs throws SignedOtherwiseError with a message of its own.
 */
import { RawPSBTV0 } from '@scure/btc-signer/psbt.js'
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parsePsbt } from '../sdk/psbt'

const { bytesToHex, hexToBytes } = bytesHelpers

const refuse = (id: ETranslations): never => {
  throw new SignedOtherwiseError(appLocale.intl.formatMessage({ id }))
}

/** The values as a text in which bytes count by their content. */
const describe = (value: unknown): string =>
  JSON.stringify(value, (_key, member: unknown) => {
    if (member instanceof Uint8Array) return bytesToHex(member)
    // JSON.stringify throws on a bigint, so amounts are written as decimal text.
    return typeof member === 'bigint' ? member.toString() : member
  })

/** Whether what comes back signed is what was sent. Both are hex. */
export function verifyBtcSignedPsbtMatched({
  unsignedPsbt,
  signedPsbt,
}: {
  unsignedPsbt: string | undefined
  signedPsbt: string | undefined
}): void {
  // An empty text counts as missing too.
  if (!unsignedPsbt || !signedPsbt) {
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.feedback_psbt_not_found }))
  }
  const [sent, returned] = [describePsbt(unsignedPsbt), describePsbt(signedPsbt)]
  if (sent.inputs !== returned.inputs) refuse(ETranslations.feedback_psbt_inputs_mismatch)
  if (sent.outputs !== returned.outputs) refuse(ETranslations.feedback_psbt_outputs_mismatch)
  if (sent.global !== returned.global) refuse(ETranslations.feedback_psbt_uuid_mismatch)
}

function describePsbt(psbtHex: string) {
  const psbt = parsePsbt(psbtHex)
  const inputs = Array.from({ length: psbt.inputsLength }, (_, at) => {
    // Signing adds fields to an input, so only what names the coin and its sequence is compared.
    const { txid, index, sequence } = psbt.getInput(at)
    return [txid, index, sequence]
  })
  const outputs = Array.from({ length: psbt.outputsLength }, (_, at) => {
    const { script, amount } = psbt.getOutput(at)
    return [script, amount]
  })
  // The global map is decoded from the raw bytes and compared whole, so one differing entry is
  // enough for a refusal.
  return {
    inputs: describe(inputs),
    outputs: describe(outputs),
    global: describe(RawPSBTV0.decode(hexToBytes(psbtHex)).global),
  }
}
