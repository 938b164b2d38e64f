/*
 * Turns a Cardano transaction as callers write it into one CardanoSignTx message and has the
 * device sign it. The whole payload is read and checked in init, which keeps the message in
 * request. After that, run checks the firmware, sends the message and checks the reply, so init
 * has to go first. The witness paths in the request also fix how many witnesses must come back.
 */
import { UI_REQUEST, type DeviceMode } from '../../definitions/events'
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoDerivationType } from '../../../protocol/numbers'
import { BaseMethod } from '../frame/BaseMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validateResult, validateResults } from '../frame/validateResult'
import { validatePath } from '../helpers/paths'
import { readPath, type Path } from './addressParameters'
import { cardanoRanges } from './cardanoRanges'
import { transformCertificate, type Certificate } from './certificates'
import { checkSupportConway } from './checkSupportConway'
import { gatherWitnessPaths } from './gatherWitnessPaths'
import { transformOutput, type Output } from './outputs'
import { transformCvoteRegistrationParameters, type VoteRegistrationParameters } from './voteRegistration'

/**
 * path tells which key signs for the input. It feeds the witness paths and isn't sent with the
 * input.
 */
type Input = { prev_hash: string; prev_index: number; path?: Path }

/** Hashes are hex, amounts and slots whole numbers as text. */
export type CardanoTransaction = {
  signingMode: number
  protocolMagic: number
  networkId: number
  derivationType?: number
  inputs: Input[]
  outputs: Output[]
  fee: string
  ttl?: string
  validityIntervalStart?: string
  certificates?: Certificate[]
  withdrawals?: { path?: Path; amount: string; scriptHash?: string; keyHash?: string }[]
  auxiliaryData?: { hash?: string; cVoteRegistrationParameters?: VoteRegistrationParameters }
  scriptDataHash?: string
  collateralInputs?: Input[]
  requiredSigners?: { keyPath?: Path; keyHash?: string }[]
  additionalWitnessRequests?: Path[]
  tagCborSets?: boolean
}

type Signed = {
  /** The transaction's id. */
  hash: string
  /**
   * One for each witness path in the request.
   */
  witnesses: { pubKey: string; signature: string }[]
  /** Belongs into the transaction. Only the device can write it where it registers for votes. */
  auxiliaryData?: string
}

/**
 * For the optional lists, an empty one comes to the same as leaving it out.
 */
const list = (name: string): ParamRule => ({ name, type: 'array', allowEmpty: true })

/**
 * These cover the top level only; entries of the lists are checked as each is read. inputs is the
 * one list without allowEmpty, while outputs may be empty but has to be there.
 */
const rules: readonly ParamRule[] = [
  { name: 'signingMode', type: 'number', required: true },
  { name: 'protocolMagic', type: 'number', required: true },
  { name: 'networkId', type: 'number', required: true },
  { name: 'derivationType', type: 'number' },
  { name: 'inputs', type: 'array', required: true },
  { ...list('outputs'), required: true },
  { name: 'fee', type: 'uint', required: true },
  { name: 'ttl', type: 'uint' },
  { name: 'validityIntervalStart', type: 'uint' },
  list('certificates'),
  list('withdrawals'),
  { name: 'auxiliaryData', type: 'object' },
  { name: 'scriptDataHash', type: 'hexString' },
  list('collateralInputs'),
  list('requiredSigners'),
  list('additionalWitnessRequests'),
  { name: 'tagCborSets', type: 'boolean' },
]

function readInput(input: Input) {
  validateParams(input, [
    { name: 'prev_hash', type: 'hexString', required: true },
    { name: 'prev_index', type: 'number', required: true },
  ])
  // From here on path is a list of at least 3 numbers, or undefined, in which case the input adds
  // no witness.
  return { ...input, path: readPath(input.path, 3) }
}

const toTxInput = ({ prev_hash, prev_index }: Input): MessageOf<'CardanoTxInput'> => ({
  prev_hash,
  prev_index,
})

function readAuxiliaryData({
  hash,
  cVoteRegistrationParameters: registration,
}: NonNullable<CardanoTransaction['auxiliaryData']>): MessageOf<'CardanoTxAuxiliaryData'> {
  // A registration that isn't given stays undefined, so a hash can be sent alone.
  return {
    hash,
    cvote_registration_parameters: registration && transformCvoteRegistrationParameters(registration),
  }
}

/** The transaction as the device gets it. */
function readTransaction(transaction: CardanoTransaction): MessageOf<'CardanoSignTx'> {
  // Has to come first, since the steps below map over inputs and outputs without asking whether
  // they are there.
  validateParams(transaction, rules)
  const { signingMode, auxiliaryData } = transaction
  // The lists are kept in variables because two readers need them: the witness paths below and the
  // message at the end.
  const inputs = transaction.inputs.map(readInput)
  const collateralInputs = (transaction.collateralInputs ?? []).map(readInput)
  const certificates = (transaction.certificates ?? []).map(transformCertificate)
  // A withdrawal by scriptHash or keyHash has no path and so adds no witness.
  const withdrawals = (transaction.withdrawals ?? []).map((withdrawal) => {
    validateParams(withdrawal, [{ name: 'amount', type: 'uint', required: true }])
    const { path, amount, scriptHash: script_hash, keyHash: key_hash } = withdrawal
    return { path: readPath(path, 3), amount, script_hash, key_hash }
  })
  const requiredSigners = (transaction.requiredSigners ?? []).map(({ keyPath, keyHash: key_hash }) => ({
    key_path: readPath(keyPath, 3),
    key_hash,
  }))
  // Takes the lists as read, while inputs still have their paths. Additional requests go straight
  // to validatePath, as an entry there is nothing but its path.
  const witnessPaths = gatherWitnessPaths({
    inputs,
    certificates,
    withdrawals,
    collateralInputs,
    requiredSigners,
    additionalWitnessPaths: (transaction.additionalWitnessRequests ?? []).map((path) =>
      validatePath(path, 3),
    ),
    signingMode,
  })
  // Pool owners and relays, token bundles, datums and scripts go beside their certificate or
  // output, not inside it.
  return {
    signing_mode: signingMode,
    protocol_magic: transaction.protocolMagic,
    network_id: transaction.networkId,
    derivation_type: transaction.derivationType ?? CardanoDerivationType.ICARUS,
    inputs: inputs.map(toTxInput),
    outputs: transaction.outputs.map(transformOutput).map((item) => ({
      output: item.output,
      token_bundle: item.tokenBundle,
      inline_datum: item.inlineDatum,
      reference_script: item.referenceScript,
    })),
    fee: transaction.fee,
    ttl: transaction.ttl,
    validity_interval_start: transaction.validityIntervalStart,
    certificates: certificates.map(({ certificate, poolOwners, poolRelays }) => ({
      certificate,
      pool_owners: poolOwners,
      pool_relays: poolRelays,
    })),
    withdrawals,
    auxiliary_data: auxiliaryData && readAuxiliaryData(auxiliaryData),
    script_data_hash: transaction.scriptDataHash,
    collateral_inputs: collateralInputs.map(toTxInput),
    required_signers: requiredSigners,
    tag_cbor_sets: transaction.tagCborSets,
    witness_paths: witnessPaths.map((address_n) => ({ address_n })),
  }
}

export class CardanoSignTransaction extends BaseMethod<CardanoTransaction, Signed> {
  override deriveCardano = true
  override checkDeviceId = true
  override allowDeviceMode: readonly DeviceMode[] = [UI_REQUEST.NOT_INITIALIZE]
  /**
   * Empty until init fills it.
   */
  private request: MessageOf<'CardanoSignTx'> = {}
  override getVersionRange = () => cardanoRanges

  init(): void {
    // Bad parameters throw here, before run sends anything.
    this.request = readTransaction(this.payload)
  }

  async run() {
    // Left to run because it depends on the features of the connected device, and placed before
    // the call so that too old firmware never gets the request.
    checkSupportConway(this.device.features, this.payload)
    const { message } = await this.typedCall('CardanoSignTx', 'CardanoSignedTx', this.request)
    validateResult(message, ['hash'])
    const { hash, witnesses = [], auxiliary_data: auxiliaryData } = message
    // Three witness paths call for three witnesses. With no paths the number is 0, which a reply
    // without witnesses meets through its default.
    const expectedLength = this.request.witness_paths?.length ?? 0
    validateResults(witnesses, ['pub_key', 'signature'], { expectedLength })
    // The auxiliaryData key is left out altogether when the device sends none.
    return {
      hash,
      witnesses: witnesses.map(({ pub_key: pubKey, signature }) => ({ pubKey, signature })),
      ...(auxiliaryData && { auxiliaryData }),
    }
  }
}
