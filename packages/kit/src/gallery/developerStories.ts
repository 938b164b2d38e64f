/** Stories that act on wallets, devices or stored data. Any site can link to a story: these open in developer mode only. */
export const developerStories: readonly string[] = [
  'AccountModel',
  'CloudBackup',
  'Crypto',
  'FirmwareUpdate',
  'Hardware',
  'LocalDB',
  'Lock',
  'Perp',
  'QRWallet',
  'Restart',
  'Send',
]
