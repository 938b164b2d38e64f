/*
 * Runs the SDK's Cardano methods against the simulated device and checks the answers with a
 * separate Cardano library. Most tests go through sign, which sends a base transaction with some
 * changes, rebuilds the body from the request that was sent, compares its hash with the signed one
 * and verifies the witnesses. The tests then look at the decoded body, the signers and the rows
 * that the device showed. Expected keys come from readPeerKey, not from the device's answers.
 */
import { blake2b } from '@noble/hashes/blake2.js'
import * as AuxiliaryData from '@evolution-sdk/evolution/AuxiliaryData'
import * as Bip32PrivateKey from '@evolution-sdk/evolution/Bip32PrivateKey'
import * as Bip32PublicKey from '@evolution-sdk/evolution/Bip32PublicKey'
import * as RewardAccount from '@evolution-sdk/evolution/RewardAccount'
import * as TransactionBody from '@evolution-sdk/evolution/TransactionBody'
import * as VKey from '@evolution-sdk/evolution/VKey'
import { mnemonicToEntropy } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { expect, it } from 'vitest'
import { CardanoGetPublicKey } from '@hardware-sdk/core/methods/cardano/CardanoGetPublicKey'
import { CardanoSignTransaction } from '@hardware-sdk/core/methods/cardano/CardanoSignTransaction'
import {
  CardanoAddressType,
  CardanoCertificateType,
  CardanoDRepType,
  CardanoPoolRelayType,
  CardanoTxOutputFormat,
  CardanoTxSigningMode,
  CardanoVoteRegistrationFormat,
} from '@hardware-sdk/protocol/numbers'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readPeerKey } from '../../../tests/support/ada/readPeerKey'
import { createMethodRunner, examplePhrase } from '../../testing/createMethodRunner'
import { writeBody } from './writeBody'

const { bytesToHex, hexToBytes } = bytesHelpers
const path = "m/1852'/1815'/0'"
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'
const stakeAddress = 'stake1uyehkck0lajq8gr28t9uxnuvgcqrc6070x3k9r8048z8y5gh6ffgw'
/**
 * Paths below the account: its first payment key and its staking key, from which expected signers
 * and hashes are made.
 */
const [payment, staking] = [readPeerKey('0/0'), readPeerKey('2/0')]
const stakingPath = `${path}/2/0`
const own = { addressType: CardanoAddressType.BASE, path: `${path}/0/0`, stakingPath }
/**
 * One byte in hex, repeated. Key and script hashes take 28 bytes, so hash('ab') has 56 digits;
 * transaction ids and data hashes take 32.
 */
const hash = (byte: string, length = 28) => byte.repeat(length)

/**
 * The base that each test changes. Its only output goes back to the signing account, so it counts
 * as change and adds no rows until a test replaces it.
 */
const transaction = {
  signingMode: CardanoTxSigningMode.ORDINARY_TRANSACTION,
  protocolMagic: 764_824_073,
  networkId: 1,
  fee: '200000',
  inputs: [{ prev_hash: hash('11', 32), prev_index: 1, path: `${path}/0/0` }],
  outputs: [{ addressParameters: own, amount: '9000000' }],
}

type Transaction = ConstructorParameters<typeof CardanoSignTransaction>[0]['payload']

/** Lets a device sign, and the chain's own library read what it has signed. */
async function sign(changes: Partial<Transaction>) {
  const { run, sent, shown } = createMethodRunner()
  const signed = await run(CardanoSignTransaction, { ...transaction, ...changes })
  const [request] = sent
  // Also narrows the type, without which request.message couldn't go to writeBody.
  if (request?.type !== 'CardanoSignTx') throw new Error('Nothing was signed')
  const auxiliaryData = signed.auxiliaryData ? AuxiliaryData.fromCBORHex(signed.auxiliaryData) : undefined
  const auxiliaryDataHash = auxiliaryData && AuxiliaryData.toHash(auxiliaryData).bytes
  // Skips the first two levels and reads the third as the account. Hardened levels carry
  // 0x80000000, so 5' arrives as 2147483653 and becomes 5; the levels after it are joined to text
  // such as 2/0.
  const getPublicKey = ([, , account = 0, ...relPath]: readonly number[] = []) =>
    hexToBytes(writeKey(readPeerKey(relPath.join('/'), account - 0x80000000)))
  // The body comes from the device's own writer, but with public keys from the other library. If
  // the two derived different keys for a path in the body, the hashes below would differ.
  const bytes = writeBody(request.message, { keys: { getPublicKey }, auxiliaryDataHash })
  expect(bytesToHex(blake2b(bytes, { dkLen: 32 }))).toBe(signed.hash)
  // Proves that each signature fits its key, but not whose keys they are; signers is returned for
  // that.
  for (const { pubKey, signature } of signed.witnesses) {
    expect(VKey.verify(VKey.fromHex(pubKey), hexToBytes(signed.hash), hexToBytes(signature))).toBe(true)
  }
  return {
    body: TransactionBody.fromCBORBytes(bytes).toJSON(),
    signers: signed.witnesses.map(({ pubKey }) => pubKey),
    rows: shown.flatMap(({ rows }) => rows.map(({ label, value }) => `${label}: ${value}`)),
    warning: shown[0]?.warning,
    auxiliaryData: signed.auxiliaryData ?? '',
  }
}
/**
 * A constant that sign uses further up. That works because sign runs only inside tests, once the
 * whole module has loaded.
 */
const writeKey = ({ key }: typeof payment) => VKey.toHex(VKey.fromPrivateKey(key))

it('signs certificates and withdrawals with the keys that the chain asks for', async () => {
  const voter = { type: CardanoDRepType.KEY_HASH, keyHash: hash('cd') }
  const { body, signers, rows } = await sign({
    tagCborSets: true,
    ttl: '900',
    certificates: [
      { type: CardanoCertificateType.STAKE_REGISTRATION_CONWAY, path: stakingPath, deposit: '2000000' },
      { type: CardanoCertificateType.STAKE_DELEGATION, path: stakingPath, pool: hash('ab') },
      { type: CardanoCertificateType.VOTE_DELEGATION, path: stakingPath, dRep: voter },
    ],
    withdrawals: [{ path: stakingPath, amount: '5000000' }],
  })
  // The staking key's hash as a reward address, which is the form the device shows for an account.
  const earning = RewardAccount.toBech32(
    new RewardAccount.RewardAccount({ networkId: 1, stakeCredential: staking.hash }),
  )
  const stakeCredential = { _tag: 'KeyHash', hash: bytesToHex(staking.hash.hash) }
  // toMatchObject compares the listed fields only, so the library may add others.
  expect(body).toMatchObject({
    ttl: '900',
    certificates: [
      { _tag: 'RegCert', stakeCredential, coin: '2000000' },
      { _tag: 'StakeDelegation', stakeCredential, poolKeyHash: { hash: hash('ab') } },
      { _tag: 'VoteDelegCert', stakeCredential, drep: { keyHash: { hash: hexToBytes(hash('cd')) } } },
    ],
  })
  expect(JSON.stringify(body.withdrawals)).toContain('5000000')
  // Three certificates and a withdrawal all name the staking path, yet it signs once. The payment
  // key signs for the input and comes first.
  expect(signers).toEqual([payment, staking].map(writeKey))
  // The whole list is compared, so this also proves that the change output stays off the screen.
  // Units are millionths: a deposit of 2000000 reads 2 ADA, the fee of 200000 reads 0.2 ADA.
  expect(rows).toEqual([
    'Certificate: Register for rewards',
    `Account: ${earning}`,
    'Deposit: 2 ADA',
    'Certificate: Delegate to a pool',
    `Account: ${earning}`,
    `Pool: ${hash('ab')}`,
    'Certificate: Delegate votes',
    `Account: ${earning}`,
    `Voter: ${hash('cd')}`,
    'Withdraw rewards: 5 ADA',
    'Fee: 0.2 ADA',
  ])
})

it('registers a pool', async () => {
  const { SINGLE_HOST_IP, MULTIPLE_HOST_NAME } = CardanoPoolRelayType
  // One owner is a path of this wallet and the other a bare hash. In the body both must be hashes,
  // in the same order.
  const { body, rows } = await sign({
    signingMode: CardanoTxSigningMode.POOL_REGISTRATION_AS_OWNER,
    certificates: [
      {
        type: CardanoCertificateType.STAKE_POOL_REGISTRATION,
        poolParameters: {
          poolId: hash('ab'),
          vrfKeyHash: hash('ef', 32),
          pledge: '1000000',
          cost: '340000000',
          margin: { numerator: '1', denominator: '20' },
          rewardAccount: stakeAddress,
          owners: [{ stakingKeyPath: stakingPath }, { stakingKeyHash: hash('01') }],
          relays: [
            { type: SINGLE_HOST_IP, port: 3001, ipv4Address: '10.0.0.7', ipv6Address: '2001:db8::1' },
            { type: MULTIPLE_HOST_NAME, hostName: 'relays.example' },
          ],
          metadata: { url: 'https://pool.example', hash: hash('02', 32) },
        },
      },
    ],
  })
  expect(body.certificates).toMatchObject([
    {
      poolParams: {
        operator: { hash: hash('ab') },
        pledge: '1000000',
        margin: { numerator: '1', denominator: '20' },
        poolOwners: [{ hash: bytesToHex(staking.hash.hash) }, { hash: hash('01') }],
        relays: [
          { port: '3001', ipv4: { bytes: '0a000007' }, ipv6: { bytes: 'b80d0120000000000000000001000000' } },
          { dnsName: 'relays.example' },
        ],
        poolMetadata: { url: 'https://pool.example' },
      },
    },
  ])
  expect(rows).toContain(`Rewards to: ${stakeAddress}`)
})

it('registers for votes, in data that only the account can sign', async () => {
  const vote = { votePublicKey: hash('aa', 32), weight: 1 }
  const { body, auxiliaryData, rows } = await sign({
    auxiliaryData: {
      cVoteRegistrationParameters: {
        stakingPath,
        rewardAddressParameters: own,
        nonce: '7',
        format: CardanoVoteRegistrationFormat.CIP36,
        delegations: [vote],
      },
    },
  })
  expect(body.auxiliaryDataHash).toBeDefined()
  // Cuts the hex text at the bytes between registration and signature. slice(2) drops the first
  // byte, the head of the map that holds both.
  const [registration = '', signature = ''] = auxiliaryData.slice(2).split('19ef65a1015840')
  // The signature covers a map with the registration alone, so a1, the CBOR head of a map with one
  // entry, goes in front before hashing.
  const digest = blake2b(hexToBytes(`a1${registration}`), { dkLen: 32 })
  // The staking key has to verify it, not the payment key that signs for the input.
  expect(VKey.verify(VKey.fromPrivateKey(staking.key), digest, hexToBytes(signature))).toBe(true)
  // The votes come first because the only output is change and there are no certificates.
  expect(rows[0]).toBe(`Votes go to: ${vote.votePublicKey} (1)`)
})

it('shows each payment but its own change, and says what it can’t read', async () => {
  // Pays to this account's own key but earns for a foreign one, so it must be shown.
  const alien = { ...own, stakingPath: undefined, stakingKeyHash: hash('01') }
  // Belongs to the same wallet, but to account 5, which signs nothing here. It must be shown as
  // well.
  const other = { ...own, path: "m/1852'/1815'/5'/0/0", stakingPath: "m/1852'/1815'/5'/2/0" }
  const { body, rows, warning } = await sign({
    signingMode: CardanoTxSigningMode.PLUTUS_TRANSACTION,
    scriptDataHash: hash('03', 32),
    collateralInputs: [{ prev_hash: hash('12', 32), prev_index: 0, path: `${path}/0/0` }],
    requiredSigners: [{ keyPath: stakingPath }],
    outputs: [
      { addressParameters: own, amount: '9000000' },
      { addressParameters: alien, amount: '2000000' },
      { addressParameters: other, amount: '4000000' },
      { address: friend, amount: '3000000', format: CardanoTxOutputFormat.MAP, inlineDatum: '182a' },
    ],
  })
  // Four outputs and three amounts: the 9 ADA that return to the signing account are left out.
  expect(rows.filter((row) => row.startsWith('Amount'))).toEqual([
    'Amount: 2 ADA',
    'Amount: 4 ADA',
    'Amount: 3 ADA',
  ])
  expect(rows).toContain('Data: 182a')
  // The script data hash brings this about, as the device gets no more than the hash.
  expect(warning).toMatch('can’t read')
  expect(body).toMatchObject({ scriptDataHash: { hash: hash('03', 32) } })
})

it('has other accounts for each passphrase', async () => {
  const { run } = createMethodRunner({ passphrase: 'secret' })
  // Starts from the entropy behind the phrase, not from a BIP-39 seed, with the passphrase as a
  // second input. Leaving it out would give another root and so another xpub.
  const root = Bip32PrivateKey.fromBip39Entropy(mnemonicToEntropy(examplePhrase, wordlist), 'secret')
  const key = Bip32PrivateKey.toPublicKey(Bip32PrivateKey.derivePath(root, path))
  expect(await run(CardanoGetPublicKey, { path })).toMatchObject({
    xpub: bytesToHex(Bip32PublicKey.toBytes(key)),
  })
})
