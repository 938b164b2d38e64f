/**
 * Stories that act on wallets, devices or stored data, and those of devices and backups. Any site can link to a story:
 * these open in developer mode only.
 */
export const developerStories: readonly string[] = [
  'AccountModel',
  'AccountSelector',
  'Backups',
  'CloudBackup',
  'ConnectDevice',
  'Crypto',
  'FirmwareUpdate',
  'Hardware',
  'HardwareDevices',
  'JotaiGlobal',
  'LocalDB',
  'Lock',
  'Logger',
  'Perp',
  'QRWallet',
  'Restart',
  'Send',
  'WalletForms',
]
