/*
 * Answers the app's Cosmos messages for addresses and signatures. A transaction comes as hex that
 * holds either JSON or a protobuf SignDoc; readTransaction brings both into one wrapper, and
 * describeTransaction turns that into a question. Reading serves only the question: the signature
 * covers the bytes exactly as the app sent them.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { base64 } from '@scure/base'
import { SignDoc } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { writeCosmosAddress } from '@chains/cosmos/addresses/cosmosAddress'
import { settings } from '@chains/cosmos/settings'
import type { CosmosCoin } from '@chains/cosmos/transactions/CosmosEncodedTx'
import { getMemo, listMessages, type MessageContent } from '@chains/cosmos/transactions/listMessages'
import { readEncodedTx } from '@chains/cosmos/transactions/readEncodedTx'
import { readDirectSignDoc, type TransactionWrapper } from '@chains/cosmos/transactions/TransactionWrapper'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { DeviceHandlers, Question } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { readText, showMessage } from './showMessage'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const curve = 'secp256k1'

/** The older way of signing covers JSON, the newer one the transaction's own bytes. */
function readTransaction(rawTx: string): TransactionWrapper {
  // JSON is recognised by its opening brace. What isn't readable text, or starts otherwise, is
  // decoded as a SignDoc, whose byte fields go on as hex and whose account number goes on as a
  // string.
  const text = readText(rawTx)
  if (text?.startsWith('{')) return readEncodedTx({ signDoc: JSON.parse(text) })
  const { bodyBytes, authInfoBytes, chainId, accountNumber } = SignDoc.decode(hexToBytes(rawTx))
  return readEncodedTx({
    signDoc: {
      bodyBytes: bytesToHex(bodyBytes),
      authInfoBytes: bytesToHex(authInfoBytes),
      chainId,
      accountNumber: String(accountNumber),
    },
  })
}

/** Texts of sites are signed as a transaction that no chain takes. */
function readSignedText({ signDoc }: TransactionWrapper): string | undefined {
  // A SignDoc of the newer form has no `msgs`, so the list is empty and the result undefined. The
  // text must be the sole message and the chain's id must be empty; a transaction with anything
  // beside it is described as a normal one.
  const [message, ...others] = 'msgs' in signDoc && signDoc.chain_id === '' ? signDoc.msgs : []
  if (message?.type !== 'sign/MsgSignData' || others.length > 0) return undefined
  return isPlainObject(message.value) ? bytesToHex(base64.decode(String(message.value.data))) : undefined
}

function describeTransaction(tx: TransactionWrapper): Question {
  const { signDoc } = tx
  const text = readSignedText(tx)
  if (text !== undefined) return showMessage('Cosmos', text)
  // The older form has the fee in the document itself, the newer one inside the encoded authInfo,
  // where it may be absent and then counts as no coins.
  const [chainId, fee] =
    'msgs' in signDoc
      ? [signDoc.chain_id, signDoc.fee.amount]
      : [signDoc.chainId, readDirectSignDoc(signDoc).authInfo.fee?.amount ?? []]
  // For a chain that isn't among the preset networks this is undefined: the title is then the
  // chain's id, and amounts are shown raw.
  const network = getPresetNetworks().find(
    ({ impl, ...known }) => impl === 'cosmos' && known.chainId === chainId,
  )
  const ownDenom = network && (settings.networkInfo[network.id] ?? settings.networkInfo.default)
  // Only the network's own coin is shown in its usual units. For others the decimals aren't known
  // here, so the owner sees the raw amount and denom, such as "5000 uxyz".
  const show = ({ denom, amount }: CosmosCoin) =>
    network && denom === ownDenom?.nativeTokenAddress ? showCoins(amount, network) : `${amount} ${denom}`

  // A transfer gets no row for its name, since recipient and amounts tell it all. A message that
  // moves several coins gets one amount row per coin.
  const describe = ({ name, isTransfer, moved }: MessageContent): Question['rows'] => [
    ...(isTransfer ? [] : [{ label: 'Does', value: name }]),
    ...(moved ? [{ label: 'To', value: moved.to }] : []),
    ...(moved?.coins ?? []).map((coin) => ({ label: 'Amount', value: show(coin) })),
  ]
  const messages = listMessages(tx)
  const memo = getMemo(tx)
  const rows = [
    ...messages.flatMap(describe),
    ...(memo ? [{ label: 'Memo', value: memo }] : []),
    ...fee.map((coin) => ({ label: 'Fee', value: show(coin) })),
  ]
  // A transfer is shown whole. Others do more than move coins.
  const isReadable = messages.every(({ isTransfer }) => isTransfer)
  return showTransaction(network?.name ?? chainId, rows, { isReadable })
}

export const cosmosHandlers: DeviceHandlers = {
  CosmosGetAddress: createAddressHandler({
    type: 'CosmosAddress',
    title: 'Cosmos',
    curve,
    writeAddress: (publicKey, { hrp: prefix = 'cosmos' }) =>
      writeCosmosAddress({ publicKey: bytesToHex(publicKey), prefix }),
  }),
  CosmosSignTx: async ({ address_n, raw_tx = '' }, device) => {
    // The question is built first, so a transaction that can't be decoded fails before a key is
    // fetched or the owner is asked.
    const question = describeTransaction(readTransaction(raw_tx))
    const { privateKey } = await device.getKey({ address_n, curve })
    await device.confirm(question)
    // The whole bytes are passed, not a digest, because the library hashes them with SHA-256
    // itself.
    const signature = bytesToHex(secp256k1.sign(hexToBytes(raw_tx), privateKey))
    return { type: 'CosmosSignedTx', message: { signature } }
  },
}
