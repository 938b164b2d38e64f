/*
 * Turns a request to sign into the question that the user has to answer first. describeTransaction
 * collects rows for outputs, certificates, withdrawals, votes and the fee, in that order, and
 * skips outputs that isChange recognises. Output addresses and tokens are read with the same
 * helpers that write the signed body, so the two can't drift apart. Nothing is asked here; the
 * caller passes the question to the device.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { CardanoAddressType, CardanoCertificateType, CardanoDRepType } from '@hardware-sdk/protocol/numbers'
import { writeAddress } from '@chains/ada/addresses/writeAddress'
import type { Question } from '../../firmware/DeviceSide'
import { showCoins, showTransaction } from '../showTransaction'
import { buildRewardAddress } from './buildAddress'
import type { CardanoKeys } from './openKeys'
import { readAddressBytes, readAssets } from './writeBody'
import { readPaymentAddress } from './writeVoteRegistration'

type Rows = Question['rows']
type Transaction = MessageOf<'CardanoSignTx'>
type Certificate = MessageOf<'CardanoTxCertificate'>

/**
 * Amounts come as text in millionths, so 2000000 reads 2 ADA, and an absent amount reads as zero.
 */
const show = (units = '0') => showCoins(units, { symbol: 'ADA', decimals: 6 })
/** Leaves out what isn't there. */
const listRows = (rows: Record<string, string | undefined>): Rows =>
  Object.entries(rows).flatMap(([label, value]) => (value ? [{ label, value }] : []))

/**
 * The first three levels name the account: 1852'/1815'/0' gives 2147485500/2147485463/2147483648.
 * An absent path gives an empty string.
 */
const accountOf = (path: readonly number[] = []): string => path.slice(0, 3).join('/')

/** An address of an account that signs, which earns for the same account. All others are shown, also this wallet's. */
function isChange(
  { output }: MessageOf<'CardanoTxOutputItem'>,
  { witness_paths = [] }: Transaction,
): boolean {
  const {
    address_type,
    address_n = [],
    address_n_staking = [],
    staking_key_hash,
  } = output?.address_parameters ?? {}
  const account = accountOf(address_n)
  // Every condition has to hold, as a wrong yes would hide a payment. The type must be stated,
  // although buildAddress takes an absent one for BASE. A staking hash rules change out, because
  // buildAddress prefers it to the path. The fourth level must be 0 or 1, and a missing or
  // hardened one fails. Finally, the account must be among those that sign.
  return (
    address_type === CardanoAddressType.BASE &&
    !staking_key_hash &&
    address_n.length === 5 &&
    (address_n[3] ?? 2) < 2 &&
    address_n_staking.join('/') === `${account}/2/0` &&
    witness_paths.some((witness) => accountOf(witness.address_n) === account)
  )
}

function describeOutput(item: MessageOf<'CardanoTxOutputItem'>, keys: CardanoKeys): Rows {
  // If a datum hash and an inline datum are both given, the hash is shown, the same choice that
  // writeOutput makes for the body.
  const { output = {}, inline_datum, reference_script } = item
  return [
    { label: 'To', value: writeAddress(readAddressBytes(output, keys)) },
    { label: 'Amount', value: show(output.amount) },
    ...readAssets(item).flatMap(({ unit, quantity }) => [
      { label: 'Units of the token', value: quantity },
      { label: 'Token', value: unit },
    ]),
    ...listRows({ Data: output.datum_hash ?? inline_datum, Script: reference_script }),
  ]
}

/**
 * A type without a name here isn't hidden: describeCertificate shows its number instead.
 */
const certificateNames: Partial<Record<number, string>> = {
  [CardanoCertificateType.STAKE_REGISTRATION]: 'Register for rewards',
  [CardanoCertificateType.STAKE_REGISTRATION_CONWAY]: 'Register for rewards',
  [CardanoCertificateType.STAKE_DEREGISTRATION]: 'End rewards',
  [CardanoCertificateType.STAKE_DEREGISTRATION_CONWAY]: 'End rewards',
  [CardanoCertificateType.STAKE_DELEGATION]: 'Delegate to a pool',
  [CardanoCertificateType.STAKE_POOL_REGISTRATION]: 'Register a pool',
  [CardanoCertificateType.VOTE_DELEGATION]: 'Delegate votes',
}

function nameVoter({ drep }: Certificate): string | undefined {
  if (drep?.type === CardanoDRepType.ABSTAIN) return 'Abstain'
  if (drep?.type === CardanoDRepType.NO_CONFIDENCE) return 'No confidence'
  // With neither hash this is undefined, and listRows then leaves the row out.
  return drep?.key_hash ?? drep?.script_hash
}

function describeCertificate(
  { certificate = {}, pool_owners = [], pool_relays = [] }: MessageOf<'CardanoTxCertificateItem'>,
  keys: CardanoKeys,
): Rows {
  // Pool parameters mark the registration of a pool. It has owners and a reward account of its
  // own, so the Account row gives way to a second group of rows.
  const { type = 0, pool, deposit, pool_parameters: registered } = certificate
  // The test on deposit keeps an absent one from becoming a row of 0 ADA through show's default.
  // Owners known only by a path have no hash and drop out of the list of other owners.
  return [
    ...listRows({
      Certificate: certificateNames[type] ?? `Number ${type}`,
      Account: registered ? undefined : writeAddress(buildRewardAddress(certificate, keys)),
      Pool: pool ?? registered?.pool_id,
      Deposit: deposit && show(deposit),
      Voter: nameVoter(certificate),
    }),
    ...(registered
      ? listRows({
          Pledge: show(registered.pledge),
          Cost: show(registered.cost),
          Margin: `${registered.margin_numerator} / ${registered.margin_denominator}`,
          'Rewards to': registered.reward_account,
          'Other owners': pool_owners.flatMap(({ staking_key_hash }) => staking_key_hash ?? []).join(', '),
          Relays: pool_relays
            .map(({ host_name, ipv4_address, ipv6_address }) => host_name ?? ipv4_address ?? ipv6_address)
            .join(', '),
          Description: registered.metadata?.url,
        })
      : []),
  ]
}

function describeVotes(
  registration: MessageOf<'CardanoVoteRegistration'> | undefined,
  keys: CardanoKeys,
): Rows {
  if (!registration) return []
  const { vote_public_key, delegations = [] } = registration
  const voters = delegations.map((vote) => `${vote.vote_public_key} (${vote.weight})`)
  // Without delegations the joined text is empty, and the single vote key takes its place.
  return listRows({
    'Votes go to': voters.join(', ') || vote_public_key,
    'Rewards to': writeAddress(readPaymentAddress(registration, keys)),
  })
}

/** All that leaves the account or changes what it may do. */
export function describeTransaction(tx: Transaction, keys: CardanoKeys): Question {
  const { outputs = [], certificates = [], withdrawals = [], auxiliary_data, script_data_hash, fee } = tx
  // The order here is the order on the screen. Withdrawals and the fee are written as plain rows,
  // so they appear even when the amount is zero.
  const rows = [
    ...outputs.filter((item) => !isChange(item, tx)).flatMap((item) => describeOutput(item, keys)),
    ...certificates.flatMap((item) => describeCertificate(item, keys)),
    ...withdrawals.map(({ amount }) => ({ label: 'Withdraw rewards', value: show(amount) })),
    ...describeVotes(auxiliary_data?.cvote_registration_parameters, keys),
    { label: 'Fee', value: show(fee) },
  ]
  // Script data and ready-made auxiliary data arrive as hashes only. Their content can't be put
  // into rows, so either one makes the question count as not fully readable.
  return showTransaction('Cardano', rows, { isReadable: !script_data_hash && !auxiliary_data?.hash })
}
