/*
 * Builds NFT payments from faked account bytes, writes them into a transaction and reads that
 * back, so builder and readers are tested on the same wire data. The account bytes given to pay
 * decide which way a transfer takes: by the metadata program, by the Open Creator Protocol or as a
 * plain token transfer. Addresses to compare with are derived here by hand, and the programmable
 * transfer is held against the one that Metaplex's library builds.
 */
import {
  getMetadataAccountDataSerializer,
  getTokenRecordAccountDataSerializer,
  TokenStandard,
  TokenState,
  transferV1,
} from '@metaplex-foundation/mpl-token-metadata'
import {
  createNoopSigner as createUmiSigner,
  createNullContext,
  publicKey as toPublicKey,
} from '@metaplex-foundation/umi'
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import { createNoopSigner, address, isSignerRole, isWritableRole } from '@solana/kit'
import type { Address } from '@solana/kit'
import { expect, it } from 'vitest'
import { buildTx } from '../transactions/buildTx'
import { listInstructions, readMessage } from '../transactions/message'
import { buildTokenTransfer, readOpening, readTokenTransfer } from '../transactions/tokenTransfers'

/**
 * A public key from a fixed seed, so the addresses are real curve points and stay the same in each
 * run.
 */
const addressOf = (seed: number): Address =>
  address(base58.encode(ed25519.getPublicKey(new Uint8Array(32).fill(seed))))
const [owner, friend, mint, ruleSet, policy] = [
  addressOf(1),
  addressOf(2),
  addressOf(3),
  addressOf(4),
  addressOf(5),
]

const programs = {
  metadata: 'metaqbxxUerdq28cj1RbAWkYQm3ybzjb6a8bt518x1s',
  associated: 'ATokenGPvbdGVxr1b2hvZbsiqW5xWH25efTNsLJA8knL',
  openCreator: 'ocp4vWUzA2z2XMYJ3QhM9vWdyoyoQwAFJhRdVTbvo9E',
  freezer: 'CMTQqjzH6Anr9XcPVt73EFDTjWkJWPzH7H6DtvhHcyzV',
}

/** By the published rule: the first hash that is no public key. Texts in the seeds are words or addresses. */
function findAddress(program: string, ...seeds: string[]): Address {
  // A seed of more than 32 characters is read as base58, so a word has to be no longer than that.
  const parts = seeds.map((seed) => (seed.length > 32 ? base58.decode(seed) : new TextEncoder().encode(seed)))
  const end = concatBytes(base58.decode(program), new TextEncoder().encode('ProgramDerivedAddress'))
  // Counts down from 255, since the highest bump that works is the one in use. A hash that decodes
  // to a curve point could have a private key, so the loop goes on until decoding throws.
  for (let bump = 255; ; bump -= 1) {
    const hash = sha256(concatBytes(...parts, Uint8Array.of(bump), end))
    try {
      ed25519.Point.fromBytes(hash)
    } catch {
      return address(base58.encode(hash))
    }
  }
}
/**
 * The order of the seeds counts: holder, token program, mint.
 */
const holdingOf = (holder: string) => findAddress(programs.associated, holder, TOKEN_PROGRAM_ADDRESS, mint)
const [source, destination] = [holdingOf(owner), holdingOf(friend)]
/**
 * Without a part this is the metadata account itself; 'edition', or 'token_record' with a token
 * account, leads to the accounts beside it.
 */
const inMetadata = (...part: string[]) =>
  findAddress(programs.metadata, 'metadata', programs.metadata, mint, ...part)
const [metadata, record] = [inMetadata(), inMetadata('token_record', source)]

const writeMetadata = (tokenStandard: TokenStandard, rules: string | null) =>
  getMetadataAccountDataSerializer().serialize({
    updateAuthority: toPublicKey(owner),
    mint: toPublicKey(mint),
    name: 'A cat\0\0\0',
    symbol: 'CAT',
    uri: 'https://example.com/cat',
    sellerFeeBasisPoints: 500,
    creators: [{ address: toPublicKey(owner), verified: true, share: 100 }],
    primarySaleHappened: true,
    isMutable: true,
    editionNonce: 254,
    tokenStandard,
    collection: { verified: true, key: toPublicKey(friend) },
    uses: null,
    collectionDetails: null,
    programmableConfig: { __kind: 'V1', ruleSet: rules === null ? null : toPublicKey(rules) },
  })
const writeRecord = (state: TokenState) =>
  getTokenRecordAccountDataSerializer().serialize({
    bump: 255,
    state,
    ruleSetRevision: null,
    delegate: null,
    delegateRole: null,
    lockedTransfer: null,
  })

/** What the wallet would send, as the network reads it. */
async function pay(accounts: Record<string, Uint8Array>) {
  const client = {
    // Knows the mint alone. The recipient's token account is missing, so a payment also has to
    // open it.
    getAccountInfo: async ({ address: asked }: { address: string }) =>
      asked === mint ? { owner: TOKEN_PROGRAM_ADDRESS, isProgram: false } : undefined,
    getTokenHoldings: async () => [{ account: source, amount: 1n }],
    getAccountBytes: async ({ address: asked }: { address: string }) => accounts[asked],
  }
  const sender = createNoopSigner(owner)
  const built = await buildTokenTransfer({ client, sender, to: friend, mint, amount: 1n, decimals: 0 })
  // The owner's address serves as blockhash, being 32 bytes in base58 too.
  const encodedTx = buildTx({
    payer: owner,
    instructions: built.instructions,
    computeUnitLimit: built.units,
    lifetime: { recentBlockhash: owner, lastValidBlockHeight: 1 },
  })
  const read = listInstructions(readMessage(encodedTx))
  // A reader gives undefined for steps of other kinds, and flatMap drops these as empty lists.
  return { built: built.instructions, opened: read.flatMap((step) => readOpening(step) ?? []), read }
}

const isPaid = { mint, from: owner, to: friend, source, destination, amount: 1n, isNFT: true }

it.each([ruleSet, null])('moves a programmable NFT with its program, under the rules %s', async (rules) => {
  const { built, opened, read } = await pay({
    [metadata]: writeMetadata(TokenStandard.ProgrammableNonFungible, rules),
    [record]: writeRecord(TokenState.Unlocked),
  })
  const known = createNullContext()
  const signer = createUmiSigner(toPublicKey(owner))
  // Nothing is registered in this context, so a program resolves to the default address that the
  // library passes along.
  const getPublicKey: typeof known.programs.getPublicKey = (_name, fallback = owner) =>
    toPublicKey(String(fallback))
  const context = { ...known, identity: signer, payer: signer, programs: { ...known.programs, getPublicKey } }
  const [expected] = transferV1(context, {
    token: toPublicKey(source),
    destinationToken: toPublicKey(destination),
    destinationOwner: toPublicKey(friend),
    mint: toPublicKey(mint),
    metadata: toPublicKey(metadata),
    edition: toPublicKey(inMetadata('edition')),
    tokenRecord: toPublicKey(record),
    destinationTokenRecord: toPublicKey(inMetadata('token_record', destination)),
    authorizationRulesProgram: toPublicKey('auth9SigNpDKz4sJJ1DfCTuZrZNSAgh9sFD3rboVmgg'),
    authorizationRules: rules === null ? undefined : toPublicKey(rules),
    tokenStandard: TokenStandard.ProgrammableNonFungible,
  }).getInstructions()
  // The transfer comes last, behind whatever opens the recipient's account.
  const { accounts = [], data, programAddress } = built.at(-1) ?? {}
  expect({ programId: programAddress, data }).toEqual({
    programId: expected?.programId,
    data: expected?.data,
  })
  // Brought into the library's shape, as a role here is one value for signing and writing
  // together. Order counts in the comparison, since a program knows accounts by their place.
  const keys = accounts.map(({ address: pubkey, role }) => ({
    pubkey,
    isSigner: isSignerRole(role),
    isWritable: isWritableRole(role),
  }))
  expect(keys).toEqual(expected?.keys)
  expect(opened).toEqual([{ account: destination, owner: friend, mint }])
  expect(read.flatMap((step) => readTokenTransfer(step) ?? [])).toMatchObject([isPaid])
})

it('refuses an NFT that is locked or listed, or that the account has no record of', async () => {
  // This time the edition kind, which has to take the same way as the plain programmable one.
  const isProgrammable = { [metadata]: writeMetadata(TokenStandard.ProgrammableNonFungibleEdition, null) }
  const payIn = (state: TokenState) => pay({ ...isProgrammable, [record]: writeRecord(state) })
  await expect(payIn(TokenState.Locked)).rejects.toThrow('token account is locked')
  await expect(payIn(TokenState.Listed)).rejects.toThrow('token is listed')
  // The metadata says programmable, but nothing is stored at the record's address.
  await expect(pay(isProgrammable)).rejects.toThrow('no record')
})

it('moves any other NFT like a token', async () => {
  // The second is a single byte, which can't be read as metadata and has to end in a token
  // transfer as well.
  for (const bytes of [writeMetadata(TokenStandard.NonFungible, null), Uint8Array.of(4)]) {
    const { read } = await pay({ [metadata]: bytes })
    // Both are left out, as a token transfer names the recipient's account and not the recipient,
    // and says nothing of NFTs.
    const { isNFT: _isNFT, to: _to, ...isMoved } = isPaid
    expect(read.flatMap((step) => readTokenTransfer(step) ?? [])).toMatchObject([isMoved])
  }
})

it('moves an NFT under the Open Creator Protocol with both of its instructions', async () => {
  const mintState = findAddress(programs.openCreator, 'mint_state', mint)
  // The policy has to lie at byte 42, behind 10 bytes and the mint's 32. No metadata is given, so
  // this state alone leads to the protocol.
  const state = concatBytes(
    new Uint8Array(10),
    base58.decode(mint),
    base58.decode(policy),
    new Uint8Array(21),
  )
  const { built, opened, read } = await pay({ [mintState]: state })
  const named: Record<string, string> = {
    policy,
    freezeAuthority: findAddress(programs.freezer, policy),
    mint,
    metadata,
    mintState,
    owner,
    friend,
    source,
    destination,
    tokenProgram: TOKEN_PROGRAM_ADDRESS,
    systemProgram: '11111111111111111111111111111111',
    associatedTokenProgram: programs.associated,
    cmtProgram: programs.freezer,
    instructions: 'Sysvar1nstructions1111111111111111111111111',
  }
  // An address that isn't listed has no name and leaves at most its marks, which fails the
  // comparison.
  const nameOf = (known: string) => Object.keys(named).find((name) => named[name] === known)
  // A writable signer reads owner*!, one that only signs owner!.
  const described = built.map(({ accounts = [] }) =>
    accounts
      .map(({ address: known, role }) =>
        [nameOf(known), isWritableRole(role) && '*', isSignerRole(role) && '!'].filter(Boolean).join(''),
      )
      .join(' '),
  )
  // As the protocol's interface file lists them, with * for what changes and ! for who signs.
  expect(described).toEqual([
    'policy freezeAuthority mint metadata mintState* owner*! friend destination* tokenProgram systemProgram associatedTokenProgram cmtProgram instructions',
    'policy freezeAuthority mint metadata mintState* owner! source* friend destination* tokenProgram cmtProgram instructions',
  ])
  // Each begins with the hash of its name.
  const hashes = ['init_account', 'transfer'].map((name) =>
    sha256(new TextEncoder().encode(`global:${name}`)).slice(0, 8),
  )
  // The data is the hash's eight bytes and nothing more, so neither instruction carries arguments.
  expect(built.map(({ data }) => data)).toEqual(hashes)
  expect(opened).toEqual([{ account: destination, owner: friend, mint }])
  expect(read.flatMap((step) => readTokenTransfer(step) ?? [])).toMatchObject([isPaid])
})
