/*
 * Runs CardanoSignTransaction on a simulated device and looks at the message it sends or the error
 * that stops it. A case gives only its changes, which send lays over a small valid transaction.
 * Builders for pools, vote delegations and vote registrations make the larger changes. Covered are
 * refused parameters, the choice of signing keys, reward addresses and firmware limits.
 */
import { expect, it } from 'vitest'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import {
  CardanoAddressType,
  CardanoCertificateType,
  CardanoDRepType,
  CardanoPoolRelayType,
  CardanoTxSigningMode,
} from '../../../protocol/numbers'
import type { Features } from '../../facts/Features'
import { serializedPath, validatePath } from '../helpers/paths'
import { CardanoSignTransaction } from './CardanoSignTransaction'

/**
 * Derived from the constructor, so the cases follow the payload type of the method.
 */
type Transaction = ConstructorParameters<typeof CardanoSignTransaction>[0]['payload']
type Pool = NonNullable<NonNullable<Transaction['certificates']>[number]['poolParameters']>

const account = "m/1852'/1815'/0'"
const stakingPath = `${account}/2/0`
/**
 * 56 hex digits, which is 28 bytes. It serves wherever a case needs some hash.
 */
const hash = 'ab'.repeat(28)
const input = { prev_hash: '11'.repeat(32), prev_index: 0, path: `${account}/0/0` }
/**
 * Valid by itself, so a refusal has to come from what a case changes.
 */
const transaction = {
  signingMode: CardanoTxSigningMode.ORDINARY_TRANSACTION,
  protocolMagic: 764_824_073,
  networkId: 1,
  fee: '1',
  inputs: [input],
  outputs: [],
}

/**
 * Changes replace whole top-level fields: a case that gives outputs loses the empty list above,
 * and nothing is merged deeper down.
 */
async function send(changes: Partial<Transaction>, features?: Features) {
  const { run, sent } = createMethodRunner({ features: { ...exampleFeatures, ...features } })
  await run(CardanoSignTransaction, { ...transaction, ...changes })
  // The test of the type also narrows the message to the fields of CardanoSignTx.
  return sent[0]?.type === 'CardanoSignTx' ? sent[0].message : {}
}

/**
 * One owner with a path meets the rule of exactly one, and relays may be empty.
 */
const pool: Pool = {
  poolId: hash,
  vrfKeyHash: hash,
  pledge: '1',
  cost: '1',
  margin: { numerator: '1', denominator: '2' },
  rewardAccount: 'stake1uyehkck0lajq8gr28t9uxnuvgcqrc6070x3k9r8048z8y5gh6ffgw',
  owners: [{ stakingKeyPath: stakingPath, stakingKeyHash: hash }],
  relays: [],
}
const { STAKE_POOL_REGISTRATION, STAKE_DELEGATION, STAKE_REGISTRATION_CONWAY, VOTE_DELEGATION } =
  CardanoCertificateType
/**
 * owners or relays in the changes replace the pool's whole list.
 */
const registerPool = (changes: Partial<Pool>): Partial<Transaction> => ({
  certificates: [{ type: STAKE_POOL_REGISTRATION, poolParameters: { ...pool, ...changes } }],
})
/**
 * The dRep never has a hash, so KEY_HASH and SCRIPT_HASH are refused while ABSTAIN goes through.
 */
const delegateVotes = (type: CardanoDRepType): Partial<Transaction> => ({
  certificates: [{ type: VOTE_DELEGATION, path: stakingPath, dRep: { type } }],
})
/**
 * Only the number of delegations matters: 33 is one above the limit, and 1 is enough to make it a
 * registration.
 */
const registerVotes = (delegations: number): Partial<Transaction> => ({
  auxiliaryData: {
    cVoteRegistrationParameters: {
      stakingPath,
      nonce: '1',
      delegations: Array.from({ length: delegations }, () => ({ votePublicKey: hash, weight: 1 })),
    },
  },
})
/**
 * Has a port but no address, so it fails as it is; a case adds the malformed one.
 */
const relay = { type: CardanoPoolRelayType.SINGLE_HOST_IP, port: 1 }
const byPath = { stakingKeyPath: stakingPath }
/**
 * Gives the path under path. Adding stakingPath as well makes the forbidden pair.
 */
const reward = { addressType: CardanoAddressType.REWARD, path: stakingPath }

// The rule of exactly one owner path is tried from both sides, with two paths and with none.
it.each<[text: string, changes: Partial<Transaction>]>([
  [
    'Only stakingPath is allowed for CardanoAddressType.REWARD',
    { outputs: [{ amount: '1', addressParameters: { ...reward, stakingPath } }] },
  ],
  ['Either ipv4Address or ipv6Address must be supplied', registerPool({ relays: [relay] })],
  ['Not an IP address: 1.2', registerPool({ relays: [{ ...relay, ipv4Address: '1.2' }] })],
  ['Either stakingKeyHash or stakingKeyPath must be supplied', registerPool({ owners: [{}] })],
  ['Exactly one pool owner must be given as a path', registerPool({ owners: [byPath, byPath] })],
  ['Exactly one pool owner must be given as a path', registerPool({ owners: [{ stakingKeyHash: hash }] })],
  ['key_hash must be supplied for key_hash type', delegateVotes(CardanoDRepType.KEY_HASH)],
  ['script_hash must be supplied for script_hash type', delegateVotes(CardanoDRepType.SCRIPT_HASH)],
  ['At most 32 delegations are allowed in a governance registration', registerVotes(33)],
  ['Missing required parameter: pool', { certificates: [{ type: STAKE_DELEGATION, path: stakingPath }] }],
])('refuses before it asks the device: %s', async (message, changes) => {
  await expect(send(changes)).rejects.toMatchObject({ message })
})

it('has each key sign once, and those that the mode asks for', async () => {
  // Has every source of signers at once. The old kind of registration at 2/9 must never show up,
  // the input's path comes again in a withdrawal, and one required signer has only a hash.
  const all: Partial<Transaction> = {
    certificates: [
      { type: CardanoCertificateType.STAKE_REGISTRATION, path: `${account}/2/9` },
      { type: STAKE_REGISTRATION_CONWAY, path: `${account}/2/1`, deposit: '1' },
    ],
    withdrawals: [
      { path: stakingPath, amount: '1' },
      { path: input.path, amount: '1' },
    ],
    collateralInputs: [{ ...input, path: `${account}/0/7` }],
    requiredSigners: [{ keyPath: `${account}/0/8` }, { keyHash: hash }],
    additionalWitnessRequests: [`${account}/0/9`],
  }
  const listSigners = async (signingMode: CardanoTxSigningMode) => {
    const { witness_paths = [] } = await send({ ...all, signingMode })
    // Cuts off the account and the slash after it, so m/1852'/1815'/0'/0/0 reads 0/0.
    return witness_paths.map(({ address_n = [] }) => serializedPath(address_n).slice(account.length + 1))
  }
  // In order of first appearance: 0/0 from the input, 2/1 from the Conway certificate, 2/0 from
  // the first withdrawal. The second withdrawal repeats 0/0 and adds nothing.
  const ofAccount = ['0/0', '2/1', '2/0']
  const { ORDINARY_TRANSACTION, MULTISIG_TRANSACTION, PLUTUS_TRANSACTION } = CardanoTxSigningMode
  expect(await listSigners(ORDINARY_TRANSACTION)).toEqual([...ofAccount, '0/8', '0/9'])
  // Multisig drops the account's own paths and keeps what was asked for by name.
  expect(await listSigners(MULTISIG_TRANSACTION)).toEqual(['0/8', '0/9'])
  // Collateral at 0/7 signs in this mode only.
  expect(await listSigners(PLUTUS_TRANSACTION)).toEqual([...ofAccount, '0/7', '0/8', '0/9'])
})

it('takes the one path of a reward address under either name', async () => {
  const [first, second] = await Promise.all(
    [reward, { addressType: reward.addressType, stakingPath }].map((addressParameters) =>
      send({ outputs: [{ amount: '1', addressParameters }] }),
    ),
  )
  // Shows that both names lead to the same message; the next check pins down which field holds the
  // path.
  expect(first?.outputs).toEqual(second?.outputs)
  expect(first?.outputs?.[0]?.output?.address_parameters).toEqual({
    address_type: reward.addressType,
    address_n_staking: validatePath(stakingPath),
  })
})

it('wants newer firmware for what came with the Conway era', async () => {
  const old = (type: string, version: string): Features => ({
    kelvra_device_type: type,
    kelvra_firmware_version: version,
  })
  const havra = old('HAVRA', '4.5.0')
  // A plain transaction passes on this firmware, so the refusals below are due to the Conway
  // parts.
  await send({}, havra)
  const text = 'Device firmware version is too low, please update to 4.10.0'
  const params = { current: '4.5.0', require: '4.10.0' }
  const votes = delegateVotes(CardanoDRepType.ABSTAIN)
  // Each of these is enough by itself to need the newer firmware.
  for (const changes of [{ tagCborSets: true }, votes, registerVotes(1)]) {
    await expect(send(changes, havra)).rejects.toMatchObject({ message: text, params })
  }
  // The Conway table has no entry for this model, so nothing is refused.
  await send({ tagCborSets: true }, old('ZELK', '3.0.0'))
})
