import type { MessageTable } from '../messageTable'

/** Numbers from 700. Kinds and modes are numbers, too: `numbers.ts` names them. */
export const cardanoMessages = {
  CardanoBlockchainPointer: { block_index: '1 uint', tx_index: '2 uint', certificate_index: '3 uint' },
  /** From these the device writes an address itself. */
  CardanoAddressParameters: {
    address_type: '1 uint',
    address_n: '2 uint[]',
    address_n_staking: '3 uint[]',
    staking_key_hash: '4 bytes',
    certificate_pointer: '5 CardanoBlockchainPointer',
    script_payment_hash: '6 bytes',
    script_staking_hash: '7 bytes',
  },

  CardanoGetAddress: {
    $: 700,
    address_parameters: '1 CardanoAddressParameters',
    network_id: '2 uint',
    derivation_type: '3 uint',
    show_display: '4 bool',
  },
  CardanoAddress: { $: 701, address: '1 string' },
  CardanoGetPublicKey: { $: 702, address_n: '1 uint[]', derivation_type: '2 uint', show_display: '3 bool' },
  /** Key and chain code, as hex and apart. */
  CardanoPublicKey: { $: 703, xpub: '1 string', node: '2 HDNode' },

  CardanoSignMessage: {
    $: 704,
    address_n: '1 uint[]',
    message: '2 bytes',
    derivation_type: '3 uint',
    network_id: '4 uint',
    address_type: '5 uint',
  },
  CardanoMessageSignature: { $: 705, signature: '1 bytes', key: '2 bytes' },

  CardanoTxInput: { prev_hash: '1 bytes', prev_index: '2 uint' },
  CardanoToken: { asset_name_bytes: '1 bytes', amount: '2 amount' },
  CardanoAssetGroup: { policy_id: '1 bytes', tokens: '2 CardanoToken[]' },
  /** Counts and sizes tell what lies beside it. */
  CardanoTxOutput: {
    amount: '1 amount',
    asset_groups_count: '2 uint',
    datum_hash: '3 bytes',
    format: '4 uint',
    inline_datum_size: '5 uint',
    reference_script_size: '6 uint',
    /** Of what returns to the wallet. */
    address_parameters: '7 CardanoAddressParameters',
    address: '8 string',
  },
  CardanoTxOutputItem: {
    output: '1 CardanoTxOutput',
    token_bundle: '2 CardanoAssetGroup[]',
    inline_datum: '3 bytes',
    reference_script: '4 bytes',
  },

  CardanoPoolMetadata: { url: '1 string', hash: '2 bytes' },
  CardanoPoolParameters: {
    pool_id: '1 bytes',
    vrf_key_hash: '2 bytes',
    pledge: '3 amount',
    cost: '4 amount',
    margin_numerator: '5 amount',
    margin_denominator: '6 amount',
    reward_account: '7 string',
    metadata: '8 CardanoPoolMetadata',
    owners_count: '9 uint',
    relays_count: '10 uint',
  },
  CardanoPoolOwner: { staking_key_hash: '1 bytes', staking_key_path: '2 uint[]' },
  CardanoPoolRelay: {
    type: '1 uint',
    ipv4_address: '2 bytes',
    ipv6_address: '3 bytes',
    host_name: '4 string',
    port: '5 uint',
  },
  CardanoDRep: { type: '1 uint', key_hash: '2 bytes', script_hash: '3 bytes' },
  CardanoTxCertificate: {
    type: '1 uint',
    path: '2 uint[]',
    script_hash: '3 bytes',
    key_hash: '4 bytes',
    pool: '5 bytes',
    pool_parameters: '6 CardanoPoolParameters',
    deposit: '7 amount',
    drep: '8 CardanoDRep',
  },
  CardanoTxCertificateItem: {
    certificate: '1 CardanoTxCertificate',
    pool_owners: '2 CardanoPoolOwner[]',
    pool_relays: '3 CardanoPoolRelay[]',
  },

  CardanoTxWithdrawal: { path: '1 uint[]', amount: '2 amount', script_hash: '3 bytes', key_hash: '4 bytes' },
  CardanoTxRequiredSigner: { key_path: '1 uint[]', key_hash: '2 bytes' },

  CardanoVoteDelegation: { vote_public_key: '1 bytes', weight: '2 uint' },
  CardanoVoteRegistration: {
    vote_public_key: '1 bytes',
    staking_path: '2 uint[]',
    payment_address_parameters: '3 CardanoAddressParameters',
    nonce: '4 amount',
    format: '5 uint',
    delegations: '6 CardanoVoteDelegation[]',
    voting_purpose: '7 uint',
    payment_address: '8 string',
  },
  CardanoTxAuxiliaryData: { hash: '1 bytes', cvote_registration_parameters: '2 CardanoVoteRegistration' },

  /** The whole transaction: the device writes it, and signs with the keys at `witness_paths`. */
  CardanoSignTx: {
    $: 706,
    signing_mode: '1 uint',
    protocol_magic: '2 uint',
    network_id: '3 uint',
    derivation_type: '4 uint',
    inputs: '5 CardanoTxInput[]',
    outputs: '6 CardanoTxOutputItem[]',
    fee: '7 amount',
    ttl: '8 amount',
    validity_interval_start: '9 amount',
    certificates: '10 CardanoTxCertificateItem[]',
    withdrawals: '11 CardanoTxWithdrawal[]',
    auxiliary_data: '12 CardanoTxAuxiliaryData',
    script_data_hash: '13 bytes',
    collateral_inputs: '14 CardanoTxInput[]',
    required_signers: '15 CardanoTxRequiredSigner[]',
    /** Lists without an order are marked as such. */
    tag_cbor_sets: '16 bool',
    witness_paths: '17 CardanoWitnessPath[]',
  },
  CardanoWitnessPath: { address_n: '1 uint[]' },
  CardanoTxWitness: { pub_key: '1 bytes', signature: '2 bytes' },
  CardanoSignedTx: {
    $: 707,
    /** The transaction's id. */
    hash: '1 bytes',
    witnesses: '2 CardanoTxWitness[]',
    /** Written by the device where it registers for votes. */
    auxiliary_data: '3 bytes',
  },
} as const satisfies MessageTable
