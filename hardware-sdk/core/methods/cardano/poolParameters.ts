/*
 * Checks the parameters of a stake pool registration and turns them into the pool message and
 * separate lists of owners and relays. Validation of fields, owners and relays runs before the
 * conversion, which relies on it. Whether an IP address is well formed shows only in the
 * conversion, where a bad one is refused.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoPoolRelayType } from '../../../protocol/numbers'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { validatePath } from '../helpers/paths'
import { readPath, type Path } from './addressParameters'
import { ipv4AddressToHex, ipv6AddressToHex } from './ipAddresses'
import { refuse } from './refuse'

/**
 * One of the two is enough, and both may be given.
 */
type PoolOwner = { stakingKeyHash?: string; stakingKeyPath?: Path }
type PoolRelay = {
  type: number
  ipv4Address?: string
  ipv6Address?: string
  hostName?: string
  port?: number
}

export type PoolParameters = {
  poolId: string
  vrfKeyHash: string
  pledge: string
  cost: string
  margin: { numerator: string; denominator: string }
  rewardAccount: string
  owners: PoolOwner[]
  relays: PoolRelay[]
  metadata?: { url: string; hash: string }
}

const port: ParamRule = { name: 'port', type: 'number', required: true }
const hostName: ParamRule = { name: 'hostName', type: 'string', required: true }

/**
 * What each kind of relay needs besides its type. A type without an entry has only the type itself
 * checked.
 */
const relayRules: Partial<Record<number, readonly ParamRule[]>> = {
  [CardanoPoolRelayType.SINGLE_HOST_IP]: [
    port,
    { name: 'ipv4Address', type: 'string' },
    { name: 'ipv6Address', type: 'string' },
  ],
  [CardanoPoolRelayType.SINGLE_HOST_NAME]: [hostName, port],
  [CardanoPoolRelayType.MULTIPLE_HOST_NAME]: [hostName],
}

function validatePoolRelay(relay: PoolRelay): void {
  validateParams(relay, [{ name: 'type', type: 'number', required: true }, ...(relayRules[relay.type] ?? [])])
  // The rules can ask for a field but not for one of two, so this is checked here. Both addresses
  // together are fine.
  if (relay.type === CardanoPoolRelayType.SINGLE_HOST_IP && !relay.ipv4Address && !relay.ipv6Address) {
    refuse('Either ipv4Address or ipv6Address must be supplied')
  }
}

function validatePoolOwners(owners: readonly PoolOwner[]): void {
  for (const owner of owners) {
    validateParams(owner, [{ name: 'stakingKeyHash', type: 'string' }])
    // A path has to have at least 5 numbers and makes the hash optional.
    if (owner.stakingKeyPath) validatePath(owner.stakingKeyPath, 5)
    else if (!owner.stakingKeyHash) refuse('Either stakingKeyHash or stakingKeyPath must be supplied')
  }
  // No path and two paths are both refused; further owners have to be given by hash. The one path
  // is what gatherWitnessPaths later adds as the owner's signature.
  if (owners.filter(({ stakingKeyPath }) => stakingKeyPath).length !== 1) {
    refuse('Exactly one pool owner must be given as a path')
  }
}

function validatePoolParameters(parameters: PoolParameters): void {
  validateParams(parameters, [
    { name: 'poolId', type: 'string', required: true },
    { name: 'vrfKeyHash', type: 'string', required: true },
    { name: 'pledge', type: 'string', required: true },
    { name: 'cost', type: 'string', required: true },
    { name: 'margin', type: 'object', required: true },
    { name: 'rewardAccount', type: 'string', required: true },
    { name: 'owners', type: 'array', required: true },
    { name: 'relays', type: 'array', required: true, allowEmpty: true },
    { name: 'metadata', type: 'object' },
  ])
  const { margin, owners, relays, metadata } = parameters
  // The margin is a fraction in two whole numbers: numerator 1 and denominator 2 make one half.
  // They are sent as two separate fields.
  validateParams(margin, [
    { name: 'numerator', type: 'uint', required: true },
    { name: 'denominator', type: 'uint', required: true },
  ])
  // Comes after the rules above have made sure that owners and relays are arrays.
  validatePoolOwners(owners)
  relays.forEach(validatePoolRelay)
  // Metadata may be missing, but once given it needs both url and hash.
  if (!metadata) return
  validateParams(metadata, [
    { name: 'url', type: 'string', required: true },
    { name: 'hash', type: 'hexString', required: true },
  ])
}

type Registration = {
  poolParameters?: MessageOf<'CardanoPoolParameters'>
  poolOwners: MessageOf<'CardanoPoolOwner'>[]
  poolRelays: MessageOf<'CardanoPoolRelay'>[]
}

export function transformPoolParameters(parameters: PoolParameters | undefined): Registration {
  // Empty lists instead of undefined let callers go through owners and relays without asking
  // whether this is a pool registration.
  if (!parameters) return { poolOwners: [], poolRelays: [] }
  validatePoolParameters(parameters)
  const { margin, owners, relays } = parameters
  return {
    poolParameters: {
      pool_id: parameters.poolId,
      vrf_key_hash: parameters.vrfKeyHash,
      pledge: parameters.pledge,
      cost: parameters.cost,
      margin_numerator: margin.numerator,
      margin_denominator: margin.denominator,
      reward_account: parameters.rewardAccount,
      metadata: parameters.metadata,
      owners_count: owners.length,
      relays_count: relays.length,
    },
    poolOwners: owners.map(({ stakingKeyHash: staking_key_hash, stakingKeyPath }) => ({
      staking_key_hash,
      staking_key_path: readPath(stakingKeyPath, 5),
    })),
    poolRelays: relays.map(({ type, ipv4Address, ipv6Address, hostName: host_name, port: at }) => ({
      type,
      ipv4_address: ipv4Address ? ipv4AddressToHex(ipv4Address) : undefined,
      ipv6_address: ipv6Address ? ipv6AddressToHex(ipv6Address) : undefined,
      host_name,
      port: at,
    })),
  }
}
