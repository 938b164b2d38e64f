/*
 * Puts a sign document and its signatures together into the bytes of a TxRaw, and takes such bytes
 * apart again. A direct document already holds its body and auth info encoded, while for an amino
 * document both are built here from its fields and the public key. Amino messages that have no
 * conversion drop out on the way, which `isReadable` tells beforehand by comparing counts.
 */
import { PubKey } from 'cosmjs-types/cosmos/crypto/secp256k1/keys'
import { SignMode } from 'cosmjs-types/cosmos/tx/signing/v1beta1/signing'
import { AuthInfo, TxBody, TxRaw } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { convertAminoMsgToDirect } from './convertAminoMsgToDirect'
import type { CosmosAminoSignDoc, CosmosProtoMsg } from './CosmosEncodedTx'
import type { TransactionWrapper } from './TransactionWrapper'

const { hexToBytes } = bytesHelpers

/** Messages of unknown kinds are left out: the site that had them signed sends the transaction itself. */
const convertMsgs = ({ msgs }: CosmosAminoSignDoc): CosmosProtoMsg[] =>
  msgs.map(convertAminoMsgToDirect).filter(({ value }) => value)

/** Whether nodes can read all of it. */
export const isReadable = ({ signDoc }: TransactionWrapper): boolean =>
  !('msgs' in signDoc) || convertMsgs(signDoc).length === signDoc.msgs.length

/** A transaction as nodes take it. */
export function serializeSignedTx({
  txWrapper: { signDoc, msg },
  signature: { signatures, signMode = SignMode.SIGN_MODE_LEGACY_AMINO_JSON },
  publicKey: { pubKey, pubKeyType = PubKey.typeUrl },
}: {
  txWrapper: TransactionWrapper
  signature: { signatures: Uint8Array[]; signMode?: SignMode }
  publicKey: { pubKey: string; pubKeyType?: string }
}): Uint8Array {
  // These bytes are what was signed, so they go out as they are: encoding the fields anew could
  // give other bytes, and the signature would no longer fit.
  if (!('msgs' in signDoc)) {
    const bodyBytes = hexToBytes(signDoc.bodyBytes)
    return TxRaw.encode({ bodyBytes, authInfoBytes: hexToBytes(signDoc.authInfoBytes), signatures }).finish()
  }
  const { fee, memo, sequence } = signDoc
  const messages = (msg?.protoMsgs ?? convertMsgs(signDoc)).map(({ typeUrl, value }) => ({
    typeUrl,
    value: hexToBytes(value),
  }))
  // `pubKeyType` changes the type URL alone; the key is wrapped in the same message for every
  // type.
  const key = PubKey.encode({ key: hexToBytes(pubKey) }).finish()
  const authInfo = AuthInfo.fromPartial({
    signerInfos: [
      {
        publicKey: { typeUrl: pubKeyType, value: key },
        modeInfo: { single: { mode: signMode } },
        sequence: BigInt(sequence),
      },
    ],
    fee: { amount: fee.amount, gasLimit: BigInt(fee.gas) },
  })
  return TxRaw.encode({
    bodyBytes: TxBody.encode(TxBody.fromPartial({ messages, memo })).finish(),
    authInfoBytes: AuthInfo.encode(authInfo).finish(),
    signatures,
  }).finish()
}

/**
 * The body and the auth info lie in TxRaw as bytes of their own, so each needs a second decoding.
 */
export function deserializeTx(bytes: Uint8Array) {
  const { bodyBytes, authInfoBytes, signatures } = TxRaw.decode(bytes)
  return { txBody: TxBody.decode(bodyBytes), authInfo: AuthInfo.decode(authInfoBytes), signatures }
}
