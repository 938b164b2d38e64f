/*
 * Works out which keys have to sign, from lists whose paths are already numbers. The signing mode
 * decides which sources count, entries without a path fall out, and repeated paths are merged.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoCertificateType, CardanoTxSigningMode } from '../../../protocol/numbers'

type WithPath = { path?: number[] }

/** What the chain wants signed by the key that a certificate is for. Of old, whoever paid could register one. */
const signedCertificates: readonly (number | undefined)[] = [
  CardanoCertificateType.STAKE_DELEGATION,
  CardanoCertificateType.STAKE_DEREGISTRATION,
  CardanoCertificateType.STAKE_REGISTRATION_CONWAY,
  CardanoCertificateType.STAKE_DEREGISTRATION_CONWAY,
  CardanoCertificateType.VOTE_DELEGATION,
]

/** The keys that have to sign, each once. */
export function gatherWitnessPaths({
  inputs,
  certificates,
  withdrawals,
  collateralInputs,
  requiredSigners,
  additionalWitnessPaths,
  signingMode,
}: {
  inputs: readonly WithPath[]
  certificates: readonly {
    certificate: MessageOf<'CardanoTxCertificate'>
    poolOwners: readonly MessageOf<'CardanoPoolOwner'>[]
  }[]
  withdrawals: readonly WithPath[]
  collateralInputs: readonly WithPath[]
  requiredSigners: readonly MessageOf<'CardanoTxRequiredSigner'>[]
  additionalWitnessPaths: readonly number[][]
  signingMode: number
}): number[][] {
  // A pool registration's own path isn't taken, but its owner's staking path is, so the owner
  // signs.
  const ofAccount = [
    ...inputs.map(({ path }) => path),
    ...certificates.flatMap(({ certificate: { type, path }, poolOwners }) => [
      signedCertificates.includes(type) ? path : undefined,
      ...poolOwners.map(({ staking_key_path }) => staking_key_path),
    ]),
    ...withdrawals.map(({ path }) => path),
  ]
  // Multisig leaves out the account's paths and only Plutus adds collateral. Required signers and
  // additional paths count in every mode.
  const paths = [
    ...(signingMode === CardanoTxSigningMode.MULTISIG_TRANSACTION ? [] : ofAccount),
    ...(signingMode === CardanoTxSigningMode.PLUTUS_TRANSACTION
      ? collateralInputs.map(({ path }) => path)
      : []),
    ...requiredSigners.map(({ key_path }) => key_path),
    ...additionalWitnessPaths,
  ]
  // Arrays with equal numbers are different keys to a Map, so their JSON text is the key. A
  // repeated path keeps its first place in the order.
  const distinct = new Map(paths.flatMap((path) => (path ? [[JSON.stringify(path), path]] : [])))
  return [...distinct.values()]
}
