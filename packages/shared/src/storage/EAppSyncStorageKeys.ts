/** Keys of `syncStorage`. Developer switches choose their own. */
export enum EAppSyncStorageKeys {
  kelvra_webembed_config = 'kelvra_webembed_config',
  last_scan_qr_code_text = 'last_scan_qr_code_text',
  reset_unfinished = 'reset_unfinished',
  wallet_data_retried_at = 'wallet_data_retried_at',
  wallets_copied_at = 'wallets_copied_at',
}
