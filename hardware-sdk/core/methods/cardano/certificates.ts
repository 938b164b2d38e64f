/*
 * Checks a certificate and turns it into the device's message. Its type picks the rules, while
 * pool parameters and dRep have transforms of their own. Pool owners and relays are returned
 * beside the certificate, because the transaction sends them there and the witness paths are
 * gathered from the owners.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoCertificateType, CardanoDRepType } from '../../../protocol/numbers'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { readPath, type Path } from './addressParameters'
import { transformPoolParameters, type PoolParameters } from './poolParameters'
import { refuse } from './refuse'

type DRep = { type: number; keyHash?: string; scriptHash?: string }

export type Certificate = {
  type: number
  path?: Path
  scriptHash?: string
  keyHash?: string
  pool?: string
  poolParameters?: PoolParameters
  deposit?: string
  dRep?: DRep
}

const {
  STAKE_DELEGATION,
  STAKE_POOL_REGISTRATION,
  STAKE_REGISTRATION_CONWAY,
  STAKE_DEREGISTRATION_CONWAY,
  VOTE_DELEGATION,
} = CardanoCertificateType

/**
 * Neither is required, since a path can be the credential instead.
 */
const hashRules: readonly ParamRule[] = [
  { name: 'scriptHash', type: 'string' },
  { name: 'keyHash', type: 'string' },
]
const depositRules: readonly ParamRule[] = [...hashRules, { name: 'deposit', required: true }]

/** Types that aren't here need no more than a credential. */
const rules: Partial<Record<number, readonly ParamRule[]>> = {
  [STAKE_POOL_REGISTRATION]: [{ name: 'poolParameters', type: 'object', required: true }],
  [STAKE_DELEGATION]: [...hashRules, { name: 'pool', type: 'string', required: true }],
  [STAKE_REGISTRATION_CONWAY]: depositRules,
  [STAKE_DEREGISTRATION_CONWAY]: depositRules,
  [VOTE_DELEGATION]: [...hashRules, { name: 'dRep', type: 'object', required: true }],
}

/**
 * Goes by whether a dRep is given, whatever the certificate's type.
 */
function transformDRep(dRep: DRep | undefined): MessageOf<'CardanoDRep'> | undefined {
  if (!dRep) return undefined
  validateParams(dRep, [{ name: 'type', type: 'number', required: true }, ...hashRules])
  const { type, keyHash: key_hash, scriptHash: script_hash } = dRep
  // The hash has to match the type: a KEY_HASH with only a scriptHash is refused. Other types,
  // such as ABSTAIN, pass with no hash.
  if (type === CardanoDRepType.KEY_HASH && !key_hash) refuse('key_hash must be supplied for key_hash type')
  if (type === CardanoDRepType.SCRIPT_HASH && !script_hash) {
    refuse('script_hash must be supplied for script_hash type')
  }
  return { type, key_hash, script_hash }
}

export function transformCertificate(given: Certificate) {
  // The type is looked up before it is checked. That does no harm: a missing one finds no entry,
  // falls back to hashRules and then fails as required.
  validateParams(given, [
    { name: 'type', type: 'number', required: true },
    ...(rules[given.type] ?? hashRules),
  ])
  // Without pool parameters both lists come back empty, so the result has poolOwners and
  // poolRelays for any type of certificate.
  const { poolParameters, ...pool } = transformPoolParameters(given.poolParameters)
  const certificate: MessageOf<'CardanoTxCertificate'> = {
    type: given.type,
    path: readPath(given.path, 5),
    script_hash: given.scriptHash,
    key_hash: given.keyHash,
    pool: given.pool,
    pool_parameters: poolParameters,
    deposit: given.deposit,
    drep: transformDRep(given.dRep),
  }
  return { certificate, ...pool }
}
