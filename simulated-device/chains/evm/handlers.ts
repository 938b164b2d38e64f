/*
 * Answers the app's messages for EVM chains: addresses, transactions of three types, messages,
 * typed data and the check of a signature. The handlers are made by functions that take a suffix,
 * so one body serves both names of a message and answers, or asks for more, under the matching
 * name. Messages and typed data are reduced to a digest and a question, and meet in signDigest.
 * Transactions go their own way, since their data may come in pieces and they may hold
 * authorizations that need signatures first.
 */
import {
  computeAddress,
  concat,
  getBytes,
  hashAuthorization,
  hashMessage,
  keccak256,
  Signature,
  SigningKey,
  Transaction,
  verifyMessage,
} from 'ethers'
import type { AnyMessage, MessageOf } from '@hardware-sdk/protocol/messageTable'
import { hashTypedData } from '@chains/base/typedData/hashTypedData'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceSide, type Question } from '../../firmware/DeviceSide'
import { collectData } from '../collectData'
import { showMessage } from '../showMessage'
import { describeTransaction, findNetwork } from './describeTransaction'
import { describeHashes, describeTypedData } from './describeTypedData'
import { readTypedData } from './readTypedData'

const { addHexPrefix } = hexHelpers

/** Of the names that older and newer firmware have for the same message. */
type Suffix = '' | 'Kelvra'
/**
 * The fields that getTitle and signDigest need, and that the various requests have in common.
 */
type Path = { address_n?: number[]; chain_id?: number }

/**
 * Takes hex without "0x". Absent and empty both give zero, where BigInt("0x") would throw: "5208"
 * gives 21000n, "" gives 0n.
 */
const toBigInt = (hex = '') => BigInt(`0x${hex || 0}`)
/**
 * Only an absent chain_id counts as Ethereum; a 0 is looked up like other ids.
 */
const getTitle = ({ chain_id }: Path) => (chain_id === undefined ? 'Ethereum' : findNetwork(chain_id).name)

async function getSigningKey(address_n: number[] | undefined, device: DeviceSide): Promise<SigningKey> {
  const { privateKey } = await device.getKey({ address_n, curve: 'secp256k1' })
  return new SigningKey(privateKey)
}

/**
 * The last step for messages and typed data. The caller has to build the digest and the question
 * from the same content, because nothing here compares them. `serialized` holds r, s and v in one
 * hex string of 65 bytes.
 */
async function signDigest(
  { address_n }: Path,
  device: DeviceSide,
  { digest, question }: { digest: string; question: Question },
): Promise<MessageOf<'EthereumMessageSignature'>> {
  const key = await getSigningKey(address_n, device)
  await device.confirm(question)
  return { address: computeAddress(key), signature: key.sign(digest).serialized }
}

const getAddress =
  (suffix: Suffix) =>
  async (fields: MessageOf<'EthereumGetAddress'>, device: DeviceSide): Promise<AnyMessage> => {
    const address = computeAddress(await getSigningKey(fields.address_n, device))
    if (fields.show_display) {
      const rows = [{ label: 'Address', value: address }]
      await device.confirm({ kind: 'address', title: getTitle(fields), rows })
    }
    return { type: `EthereumAddress${suffix}`, message: { address } }
  }

/** With the signatures that the app brings, and with the device's own for the others. */
async function signAuthorizations(list: MessageOf<'EthereumAuthorization'>[], device: DeviceSide) {
  const own: MessageOf<'EthereumAuthorizationSignature'>[] = []
  const all = []
  for (const { address_n = [], chain_id = 0, address = '', nonce, signature } of list) {
    const authorization = { address, chainId: BigInt(chain_id), nonce: toBigInt(nonce) }
    if (signature) {
      // ethers wants exactly 32 bytes for r and s, but the app may leave out leading zeros: "1f"
      // becomes 62 zeros and then "1f".
      const [r, s] = [signature.r, signature.s].map((part = '') => addHexPrefix(part.padStart(64, '0')))
      all.push({
        ...authorization,
        signature: Signature.from({ r, s, yParity: signature.y_parity === 1 ? 1 : 0 }),
      })
      continue
    }
    // An entry needs either a signature or a path. Without this check, an empty path would go to
    // getKey as if it had been chosen.
    if (address_n.length === 0) throw new DeviceFailure('Failure_DataError', 'Nobody signs the authorization')
    const key = await getSigningKey(address_n, device)
    const made = key.sign(hashAuthorization(authorization))
    own.push({ y_parity: made.yParity, r: made.r, s: made.s })
    all.push({ ...authorization, signature: made })
  }
  return { own, all }
}

type SignTx = MessageOf<'EthereumSignTx'> & MessageOf<'EthereumSignTxEIP7702Kelvra'>

/**
 * The type comes from the handler's name, not from the message, and decides which fee fields are
 * read. The order matters: the data is completed first, then shown, then the authorizations are
 * signed, and the transaction last.
 */
const signTransaction =
  (type: 0 | 2 | 4, suffix: Suffix) =>
  async (fields: SignTx, device: DeviceSide): Promise<AnyMessage> => {
    const data = await collectData({
      ...fields,
      // Asks the app for the next piece, under the name that fits the suffix. collectData decides
      // how often this runs and checks the length of what comes back.
      askForPiece: async (data_length) => {
        const request = { type: `EthereumTxRequest${suffix}` as const, message: { data_length } }
        return (await device.ask(request, `EthereumTxAck${suffix}`)).message.data_chunk
      },
    })
    // A `tx_type` other than 0 would ask for a format that this handler doesn't write, so it is
    // refused before a key is fetched.
    if (fields.tx_type) throw new DeviceFailure('Failure_DataError', 'Unknown type of transaction')
    const { authorization_list = [] } = fields
    const fees =
      type === 0
        ? { gasPrice: toBigInt(fields.gas_price) }
        : {
            maxFeePerGas: toBigInt(fields.max_gas_fee),
            maxPriorityFeePerGas: toBigInt(fields.max_priority_fee),
          }
    // The question and the unsigned transaction are both built from this object. An empty `to`
    // becomes null, which makes a new contract. Lower case keeps ethers from checking the
    // mixed-case checksum of the address.
    const transaction = {
      chainId: BigInt(fields.chain_id ?? 0),
      gasLimit: toBigInt(fields.gas_limit),
      to: fields.to?.toLowerCase() || null,
      value: toBigInt(fields.value),
      data,
      ...fees,
    }
    const key = await getSigningKey(fields.address_n, device)
    await device.confirm(describeTransaction({ ...transaction, authorizationList: authorization_list }))

    // Runs after the confirmation, as it already signs with the device's keys, and before
    // Transaction.from, as the hash of type 4 includes the finished signatures.
    const { own, all } = await signAuthorizations(authorization_list, device)
    const { unsignedHash } = Transaction.from({
      ...transaction,
      type,
      nonce: Number(toBigInt(fields.nonce)),
      accessList: fields.access_list?.map(({ address = '', storage_keys = [] }) => ({
        address,
        storageKeys: storage_keys.map(addHexPrefix),
      })),
      ...(type === 4 && { authorizationList: all }),
    })
    // signature_v is the bare parity, 0 or 1, for type 0 as well. An app that needs the legacy v
    // has to work it out with the chain's id.
    const { r, s, yParity } = key.sign(unsignedHash)
    const signature = { signature_v: yParity, signature_r: r, signature_s: s }
    return {
      type: `EthereumTxRequest${suffix}`,
      message: { ...signature, authorization_signatures: own },
    }
  }

const signMessage =
  (suffix: Suffix) =>
  async (fields: MessageOf<'EthereumSignMessage'>, device: DeviceSide): Promise<AnyMessage> => {
    // The message comes as hex and has to become bytes first. Given the string "0x6869",
    // hashMessage would hash its six characters and not the two bytes of "hi".
    const digest = hashMessage(getBytes(addHexPrefix(fields.message ?? '')))
    const question = showMessage(getTitle(fields), fields.message)
    const message = await signDigest(fields, device, { digest, question })
    return { type: `EthereumMessageSignature${suffix}`, message }
  }

/**
 * Needs no key of the device: the signer is recovered from the message and the signature, then
 * compared with the address. The owner sees the message only if they match. As the answer is a
 * plain Success, no suffix is needed.
 */
const verify = async (
  fields: MessageOf<'EthereumVerifyMessage'>,
  device: DeviceSide,
): Promise<AnyMessage> => {
  const { address = '', message = '', signature = '' } = fields
  const signer = verifyMessage(getBytes(addHexPrefix(message)), addHexPrefix(signature))
  if (signer.toLowerCase() !== addHexPrefix(address)) {
    throw new DeviceFailure('Failure_InvalidSignature', 'Invalid signature')
  }
  const question = showMessage(getTitle(fields), message)
  await device.confirm({ ...question, rows: [{ label: 'Signed by', value: signer }, ...question.rows] })
  return { type: 'Success', message: { message: 'Message verified' } }
}

const signHashes =
  (suffix: Suffix) =>
  async (fields: MessageOf<'EthereumSignTypedHash'>, device: DeviceSide): Promise<AnyMessage> => {
    const [domainHash, messageHash] = [fields.domain_hash, fields.message_hash].map((hash = '') =>
      addHexPrefix(hash),
    )
    // The digest of EIP-712: the bytes 19 01, then both hashes. With hashes of 32 bytes, 66 bytes
    // go into keccak256.
    const digest = keccak256(concat(['0x1901', domainHash, messageHash]))
    const question = describeHashes(getTitle(fields), domainHash, messageHash)
    const message = await signDigest(fields, device, { digest, question })
    return { type: `EthereumMessageSignature${suffix}`, message }
  }

const signTypedData =
  (suffix: Suffix) =>
  async (fields: MessageOf<'EthereumSignTypedData'>, device: DeviceSide): Promise<AnyMessage> => {
    // The device leads here: readTypedData calls these two functions to ask the app for the
    // members of a type by its name, and for a value by its path. Both the digest and the rows for
    // the owner come from the data it returns.
    const data = await readTypedData(
      {
        getMembers: async (name) => {
          const request = { type: `EthereumStructRequest${suffix}` as const, message: { name } }
          return (await device.ask(request, `EthereumStructAck${suffix}`)).message
        },
        getValue: async (member_path) => {
          const request = { type: `EthereumValueRequest${suffix}` as const, message: { member_path } }
          return (await device.ask(request, `EthereumValueAck${suffix}`)).message
        },
      },
      fields.primary_type ?? '',
    )
    // Only an explicit false selects version 3. If the field is absent, version 4 is used.
    const digest = hashTypedData({ ...data, version: fields.metamask_v4_compat === false ? 3 : 4 })
    const question = describeTypedData(getTitle(fields), data)
    const message = await signDigest(fields, device, { digest, question })
    return { type: `EthereumMessageSignature${suffix}`, message }
  }

/**
 * EthereumSignMessageEIP712 and EthereumSignTypedHash are two names for the same request and share
 * one handler. Type 4 is answered under its suffixed name only.
 */
export const evmHandlers: DeviceHandlers = {
  EthereumGetAddress: getAddress(''),
  EthereumGetAddressKelvra: getAddress('Kelvra'),
  EthereumSignTx: signTransaction(0, ''),
  EthereumSignTxKelvra: signTransaction(0, 'Kelvra'),
  EthereumSignTxEIP1559: signTransaction(2, ''),
  EthereumSignTxEIP1559Kelvra: signTransaction(2, 'Kelvra'),
  EthereumSignTxEIP7702Kelvra: signTransaction(4, 'Kelvra'),
  EthereumSignMessage: signMessage(''),
  EthereumSignMessageKelvra: signMessage('Kelvra'),
  EthereumVerifyMessage: verify,
  EthereumVerifyMessageKelvra: verify,
  EthereumSignMessageEIP712: signHashes(''),
  EthereumSignTypedHash: signHashes(''),
  EthereumSignTypedHashKelvra: signHashes('Kelvra'),
  EthereumSignTypedData: signTypedData(''),
  EthereumSignTypedDataKelvra: signTypedData('Kelvra'),
}
