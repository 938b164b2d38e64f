/*
 * Checks the parameters of a Cardano vote registration and rebuilds them as the message for the
 * device. Values under older names are moved to the newer ones first, then the rules are checked,
 * then the message is built, so the later steps read one set of names. Each delegation is checked
 * on its own while it is mapped.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { validateParams } from '../frame/validateParams'
import { validatePath } from '../helpers/paths'
import { readAddressParameters, type AddressParameters, type Path } from './addressParameters'
import { refuse } from './refuse'

const MAX_DELEGATIONS = 32

type Delegation = { votePublicKey: string; weight: number }

export type VoteRegistrationParameters = {
  votePublicKey?: string
  /** Its older name. */
  votingPublicKey?: string
  stakingPath: Path
  paymentAddressParameters?: AddressParameters
  /** Its older name. */
  rewardAddressParameters?: AddressParameters
  paymentAddress?: string
  nonce: string
  format?: number
  delegations?: Delegation[]
  votingPurpose?: number
}

function transformDelegation(delegation: Delegation): MessageOf<'CardanoVoteDelegation'> {
  validateParams(delegation, [
    { name: 'votePublicKey', type: 'string', required: true },
    { name: 'weight', type: 'uint', required: true },
  ])
  return { vote_public_key: delegation.votePublicKey, weight: delegation.weight }
}

export function transformCvoteRegistrationParameters(
  parameters: VoteRegistrationParameters,
): MessageOf<'CardanoVoteRegistration'> {
  const { votingPublicKey, rewardAddressParameters } = parameters
  // Where both names are given, the older one wins. The caller's object itself is changed, and
  // this has to come before the checks, which know just the newer names.
  if (votingPublicKey) parameters.votePublicKey = votingPublicKey
  if (rewardAddressParameters) parameters.paymentAddressParameters = rewardAddressParameters
  validateParams(parameters, [
    { name: 'votePublicKey', type: 'string' },
    { name: 'stakingPath', required: true },
    { name: 'paymentAddressParameters', type: 'object' },
    { name: 'paymentAddress', type: 'string' },
    { name: 'nonce', type: 'uint', required: true },
    { name: 'format', type: 'number' },
    { name: 'delegations', type: 'array', allowEmpty: true },
    { name: 'votingPurpose', type: 'uint' },
  ])
  const { paymentAddressParameters, delegations = [] } = parameters
  // Exactly 32 delegations pass and a 33rd is refused. A list that isn't given counts as empty.
  if (delegations.length > MAX_DELEGATIONS) {
    refuse(`At most ${MAX_DELEGATIONS} delegations are allowed in a governance registration`)
  }
  // The staking path is checked at this point, and absent address parameters stay undefined
  // without being read.
  return {
    vote_public_key: parameters.votePublicKey,
    staking_path: validatePath(parameters.stakingPath, 3),
    payment_address_parameters: paymentAddressParameters && readAddressParameters(paymentAddressParameters),
    nonce: parameters.nonce,
    format: parameters.format,
    delegations: delegations.map(transformDelegation),
    voting_purpose: parameters.votingPurpose,
    payment_address: parameters.paymentAddress,
  }
}
