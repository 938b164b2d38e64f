/*
 * Builds the instruction that moves a programmable NFT between two token accounts, and reads such
 * an instruction back into a transfer. Building starts from the mint's metadata account: a token
 * of another standard gives undefined there, before any record is looked up. Otherwise the
 * source's token record decides whether the NFT can move. Builder and reader share the opening
 * data bytes and the order of the first five accounts, so both must change together.
 */
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { ASSOCIATED_TOKEN_PROGRAM_ADDRESS, TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import {
  AccountRole,
  addDecoderSizePrefix,
  address,
  getAddressDecoder,
  getAddressEncoder,
  getArrayDecoder,
  getBooleanDecoder,
  getNullableDecoder,
  getProgramDerivedAddress,
  getStructDecoder,
  getU16Decoder,
  getU32Decoder,
  getU64Decoder,
  getU64Encoder,
  getU8Decoder,
  getUtf8Decoder,
} from '@solana/kit'
import type { Address, Instruction, ReadonlyUint8Array } from '@solana/kit'
import { KelvraLocalError } from '@shared/errors'
import type { ClientSol } from '../client/ClientSol'
import type { SolanaInstruction } from '../transactions/message'
import type { TokenTransfer } from '../transactions/tokenTransfers'
import type { NftTransfer } from './NftTransfer'

// Accounts and calls of Solana's program Token Metadata, by its published interface.

const TOKEN_METADATA_PROGRAM: Address = address('metaqbxxUerdq28cj1RbAWkYQm3ybzjb6a8bt518x1s')
const TOKEN_AUTH_RULES_ID: Address = address('auth9SigNpDKz4sJJ1DfCTuZrZNSAgh9sFD3rboVmgg')
export const INSTRUCTIONS_SYSVAR: Address = address('Sysvar1nstructions1111111111111111111111111')

type Seed = string | ReadonlyUint8Array

/** Numbers of the program's own. */
const programmableStandards = [4, 5]
/**
 * States held in the third byte of a token record. Either one stops buildProgrammableTransfer with
 * an error.
 */
const [locked, listed] = [1, 2]
/**
 * The builder writes these two bytes first and the reader compares them, so the amount starts at
 * offset 2.
 */
const transferKind = Uint8Array.of(49, 0)

const text = addDecoderSizePrefix(getUtf8Decoder(), getU32Decoder())
const creator = getStructDecoder([
  ['address', getAddressDecoder()],
  ['isVerified', getBooleanDecoder()],
  ['share', getU8Decoder()],
])
const collection = getStructDecoder([
  ['isVerified', getBooleanDecoder()],
  ['address', getAddressDecoder()],
])
const uses = getStructDecoder([
  ['method', getU8Decoder()],
  ['remaining', getU64Decoder()],
  ['total', getU64Decoder()],
])
/** A number for the kind, and eight bytes in each of them. */
const collectionDetails = getStructDecoder([
  ['kind', getU8Decoder()],
  ['size', getU64Decoder()],
])
const programmableConfig = getStructDecoder([
  ['version', getU8Decoder()],
  ['ruleSet', getNullableDecoder(getAddressDecoder())],
])
/**
 * Fields are read one after another, and texts, creators and nullable parts vary in length, so a
 * wrong type or order shifts everything behind it. Even to learn only tokenStandard, all fields
 * before it have to be decoded.
 */
const metadataDecoder = getStructDecoder([
  ['key', getU8Decoder()],
  ['updateAuthority', getAddressDecoder()],
  ['mint', getAddressDecoder()],
  ['name', text],
  ['symbol', text],
  ['uri', text],
  ['sellerFee', getU16Decoder()],
  ['creators', getNullableDecoder(getArrayDecoder(creator))],
  ['isSold', getBooleanDecoder()],
  ['isMutable', getBooleanDecoder()],
  ['editionNonce', getNullableDecoder(getU8Decoder())],
  ['tokenStandard', getNullableDecoder(getU8Decoder())],
  ['collection', getNullableDecoder(collection)],
  ['uses', getNullableDecoder(uses)],
  ['collectionDetails', getNullableDecoder(collectionDetails)],
  ['programmableConfig', getNullableDecoder(programmableConfig)],
])

/** Nothing for an account in another form, such as those of the first tokens. */
function readMetadata(bytes: Uint8Array) {
  try {
    return metadataDecoder.decode(bytes)
  } catch {
    return undefined
  }
}

const { encode } = getAddressEncoder()

/** Where the program keeps what it knows of a token, or one part of it. */
export async function findMetadataAddress(mint: Address, ...part: Seed[]): Promise<Address> {
  // The seeds and their order fix the address. A token record adds 'token_record' and the bytes of
  // a token account, so each token account has its own record for a mint.
  const [found] = await getProgramDerivedAddress({
    programAddress: TOKEN_METADATA_PROGRAM,
    seeds: ['metadata', encode(TOKEN_METADATA_PROGRAM), encode(mint), ...part],
  })
  return found
}

/** Nothing for a token that anybody who has it may send as it is. */
export async function buildProgrammableTransfer({
  client,
  transfer: { mint, from, source, to, destination },
  amount,
}: {
  client: Pick<ClientSol, 'getAccountBytes'>
  transfer: NftTransfer
  amount: bigint
}): Promise<Instruction | undefined> {
  const metadataAddress = await findMetadataAddress(mint)
  const bytes = await client.getAccountBytes({ address: metadataAddress })
  const metadata = bytes && readMetadata(bytes)
  // An account that isn't there, bytes that can't be decoded and a null standard all end here. The
  // -1 stands in for null because it isn't in the list.
  if (!metadata || !programmableStandards.includes(metadata.tokenStandard ?? -1)) return undefined

  // Records belong to token accounts, not to their owners, so the seeds are source and destination
  // rather than from and to.
  const [edition, sourceRecord, destinationRecord] = await Promise.all([
    findMetadataAddress(mint, 'edition'),
    findMetadataAddress(mint, 'token_record', encode(source)),
    findMetadataAddress(mint, 'token_record', encode(destination)),
  ])
  const record = await client.getAccountBytes({ address: sourceRecord })
  // Without one, nothing would move.
  if (!record) throw new KelvraLocalError('The account has no record of this NFT')
  if (record[2] === locked) throw new KelvraLocalError('token account is locked')
  if (record[2] === listed) throw new KelvraLocalError('token is listed')

  const { READONLY, WRITABLE, READONLY_SIGNER, WRITABLE_SIGNER } = AccountRole
  const ruleSet = metadata.programmableConfig?.ruleSet ?? TOKEN_METADATA_PROGRAM
  // The program tells accounts apart by position, and readProgrammableTransfer takes its five from
  // the front of this list. The sender appears three times in different roles, which compiling the
  // message merges into one writable signer.
  const accounts: [Address, AccountRole][] = [
    [source, WRITABLE],
    [from, READONLY],
    [destination, WRITABLE],
    [to, READONLY],
    [mint, READONLY],
    [metadataAddress, WRITABLE],
    [edition, READONLY],
    [sourceRecord, WRITABLE],
    [destinationRecord, WRITABLE],
    [from, READONLY_SIGNER],
    [from, WRITABLE_SIGNER],
    [SYSTEM_PROGRAM_ADDRESS, READONLY],
    [INSTRUCTIONS_SYSVAR, READONLY],
    [TOKEN_PROGRAM_ADDRESS, READONLY],
    [ASSOCIATED_TOKEN_PROGRAM_ADDRESS, READONLY],
    [TOKEN_AUTH_RULES_ID, READONLY],
    // The program's own address stands for "none".
    [ruleSet, READONLY],
  ]
  // Last byte of the data. For an amount of 1 the data is 49, 0, then 1 and seven zeros, then this
  // 0: eleven bytes.
  const withoutAuthorization = 0
  return {
    programAddress: TOKEN_METADATA_PROGRAM,
    accounts: accounts.map(([account, role]) => ({ address: account, role })),
    data: Uint8Array.of(...transferKind, ...getU64Encoder().encode(amount), withoutAuthorization),
  }
}

export function readProgrammableTransfer({
  program,
  accounts,
  data,
}: SolanaInstruction): TokenTransfer | undefined {
  // Ten bytes are the two opening ones and the eight of the amount, so the decoder below can't run
  // past the end. A byte after them isn't looked at.
  const isTransfer =
    program === TOKEN_METADATA_PROGRAM &&
    data.length >= 10 &&
    transferKind.every((byte, at) => data[at] === byte)
  if (!isTransfer) return undefined
  // With fewer than five accounts some of these are undefined, and the result is undefined rather
  // than half a transfer.
  const [source, from, destination, to, mint] = accounts
  return mint && source && destination && from && to
    ? {
        mint,
        source,
        destination,
        from,
        to,
        amount: getU64Decoder().decode(data, 2),
        decimals: 0,
        isNFT: true,
      }
    : undefined
}
