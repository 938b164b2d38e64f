import { localReleasesPath } from '@shared/endpoints/localReleasesPath'

/**
 * What a deployment decides. Each value is read from the build's environment as `VITE_` and its name;
 * our own addresses default to a reserved domain, so that an unset one reaches nobody.
 */
function readSetting(name: string, fallback: string): string {
  const value: unknown = import.meta.env[`VITE_${name}`]
  return typeof value === 'string' && value ? value : fallback
}

/** Root domains of the servers; the host of a family stands before it, as in "wallet.". */
export const KELVRA_API_HOST = readSetting('KELVRA_API_HOST', 'kelvra-api.example')
export const KELVRA_TEST_API_HOST = readSetting('KELVRA_TEST_API_HOST', 'kelvra-test-api.example')

/** Where newer tables of server addresses are fetched, and the only account whose tables are accepted. */
export const IP_TABLE_CDN_URL = readSetting('IP_TABLE_CDN_URL', 'https://cdn.kelvra.example/ip-table.json')
export const CDN_SIGNER_ADDRESS = readSetting(
  'CDN_SIGNER_ADDRESS',
  '0xa9e28628f447F1C89B87fB056Acdc9ba10666595',
)

/** Origins, compared as they stand: no slash at the end. */
export const WEB_APP_URL = readSetting('WEB_APP_URL', 'https://app.kelvra.example')
export const WEB_APP_URL_DEV = readSetting('WEB_APP_URL_DEV', 'https://app-dev.kelvra.example')
export const WEB_APP_URL_SHORT = readSetting('WEB_APP_URL_SHORT', 'https://go.kelvra.example')

/** Where accounts check in for the rewards of this provider. */
export const LISTA_URL = readSetting('LISTA_URL', 'https://lista.example/')

export const ASSETS_URL = readSetting('ASSETS_URL', 'https://assets.kelvra.example')
export const DOWNLOAD_URL = readSetting('DOWNLOAD_URL', 'https://kelvra.example/download')
export const RELEASE_HISTORY_URL = readSetting('RELEASE_HISTORY_URL', 'https://kelvra.example/releases')
export const SHOP_URL = readSetting('SHOP_URL', 'https://kelvra.example/shop')
export const TERMS_OF_SERVICE_URL = readSetting('TERMS_OF_SERVICE_URL', 'https://kelvra.example/terms')
export const PRIVACY_POLICY_URL = readSetting('PRIVACY_POLICY_URL', 'https://kelvra.example/privacy')
/** Folders and files of the project follow. */
export const SOURCE_CODE_URL = readSetting('SOURCE_CODE_URL', 'https://kelvra.example/source')

/** The page that draws the market's charts. In a local start the page's host has it, and these are empty. */
export const TRADING_VIEW_URL = readSetting(
  'TRADING_VIEW_URL',
  import.meta.env.VITE_KELVRA_API_HOST ? 'https://chart.kelvra.example' : '',
)
export const TRADING_VIEW_URL_TEST = readSetting(
  'TRADING_VIEW_URL_TEST',
  import.meta.env.VITE_KELVRA_API_HOST ? 'https://chart-test.kelvra.example' : '',
)

export const HELP_CENTER_URL = readSetting('HELP_CENTER_URL', 'https://help.kelvra.example')
export const REFERRAL_HELP_LINK = readSetting('REFERRAL_HELP_LINK', `${HELP_CENTER_URL}/referral`)
/** It is told which member asks. */
export const SUPPORT_CHAT_URL = readSetting('SUPPORT_CHAT_URL', `${WEB_APP_URL}/support`)
export const NOTIFICATIONS_HELP_CENTER_URL = readSetting(
  'NOTIFICATIONS_HELP_CENTER_URL',
  `${HELP_CENTER_URL}/notifications`,
)
export const FIRMWARE_UPDATE_BRIDGE_GUIDE = readSetting(
  'FIRMWARE_UPDATE_BRIDGE_GUIDE',
  `${HELP_CENTER_URL}/update-bridge`,
)
export const FIRMWARE_UPDATE_FULL_RES_GUIDE = readSetting(
  'FIRMWARE_UPDATE_FULL_RES_GUIDE',
  `${HELP_CENTER_URL}/update-device-resources`,
)
export const FIRMWARE_MANUAL_ENTERING_BOOTLOADER_MODE_GUIDE = readSetting(
  'FIRMWARE_MANUAL_ENTERING_BOOTLOADER_MODE_GUIDE',
  `${HELP_CENTER_URL}/enter-bootloader-mode`,
)

export const FIRMWARE_UPDATE_WEB_TOOLS_URL = readSetting(
  'FIRMWARE_UPDATE_WEB_TOOLS_URL',
  'https://firmware.kelvra.example',
)
/** Tells which firmware there is for hardware devices; no slash at the end. In a local start the page's host does. */
export const HARDWARE_RELEASES_URL = readSetting(
  'HARDWARE_RELEASES_URL',
  import.meta.env.VITE_KELVRA_API_HOST ? 'https://hardware-releases.kelvra.example' : localReleasesPath,
)
/** Hosted pages of the hardware SDK; no slash at the end. */
export const HARDWARE_SDK_IFRAME_SRC_KELVRASO = readSetting(
  'HARDWARE_SDK_IFRAME_SRC_KELVRASO',
  'https://hardware-sdk.kelvra.example',
)
export const HARDWARE_SDK_VERSION = readSetting('HARDWARE_SDK_VERSION', '1.0.0')

export const HYPERLIQUID_MAINNET_API_URL = 'https://api.hyperliquid.xyz'
/** The perpetuals exchange; no slash at the end. In a local start it is empty: the page's host has one. */
export const HYPERLIQUID_API_URL = readSetting(
  'HYPERLIQUID_API_URL',
  import.meta.env.VITE_KELVRA_API_HOST ? HYPERLIQUID_MAINNET_API_URL : '',
)

/** An address is appended directly. */
export const HYPERLIQUID_EXPLORER_URL = readSetting(
  'HYPERLIQUID_EXPLORER_URL',
  'https://app.hyperliquid.xyz/explorer/address/',
)

/** The Google Drive of cloud backups; no slash at the end. In a local start it is empty: the page's host has one. */
export const CLOUD_DRIVE_URL = readSetting('CLOUD_DRIVE_URL', '')

/** Searches the web for words typed into the browser, which are appended. */
export const WEB_SEARCH_URL = readSetting('WEB_SEARCH_URL', 'https://www.google.com/search?q=')

/** The relay at which sites anywhere meet the wallet. Without it, only sites of this computer reach the wallet. */
export const WALLET_CONNECT_RELAY_URL = readSetting('WALLET_CONNECT_RELAY_URL', '')
/** The app's registration there. */
export const WALLET_CONNECT_PROJECT_ID = readSetting('WALLET_CONNECT_PROJECT_ID', '')

/** The site for staking Bitcoin, which is told who sent its visitors. */
export const BTC_STAKING_HOST = readSetting('BTC_STAKING_HOST', 'btcstaking.babylonlabs.io')

/** Where perpetuals are traded from: the accounts' network, which also has the token that is deposited. */
export const PERPS_NETWORK_ID = readSetting(
  'PERPS_NETWORK_ID',
  import.meta.env.VITE_KELVRA_API_HOST ? 'evm--42161' : 'evm--31337',
)

/** The app's referral code at the perpetuals exchange: four characters. */
export const HYPERLIQUID_REFERRAL_CODE = readSetting('HYPERLIQUID_REFERRAL_CODE', 'KLVR')
/** Receives the builder fee of perpetuals orders while the server names nobody. */
export const FALLBACK_BUILDER_ADDRESS = readSetting(
  'FALLBACK_BUILDER_ADDRESS',
  '0x0000000000000000000000000000000000000000',
)

/** Opens what only developers may do, such as erasing data. Builds for users have none. */
export const DEV_ONLY_PASSWORD = readSetting(
  'DEV_ONLY_PASSWORD',
  import.meta.env.VITE_KELVRA_API_HOST ? '' : 'developer',
)

/** The node of the preset network that the wallet server doesn't know. */
export const MC_NODE_URL = readSetting('MC_NODE_URL', 'https://mc-node.kelvra.example')
/** Tells what that network's coin is worth; no slash at the end. */
export const MC_MARKET_URL = readSetting('MC_MARKET_URL', 'https://mc-market.kelvra.example')
export const MC_LOGO_URL = readSetting('MC_LOGO_URL', `${ASSETS_URL}/tokens/mc.png`)

/** A build that names no servers is for a local start, which has test chains of its own. */
export const LOCAL_NETWORK_IDS: string[] = import.meta.env.VITE_KELVRA_API_HOST
  ? []
  : ['evm--31337', 'tbtc--regtest', 'sol--localnet']
/** What account selectors offer beside the networks that the user added. Ids, joined by commas. */
export const OFFERED_NETWORK_IDS = readSetting(
  'OFFERED_NETWORK_IDS',
  [
    'zodoradaz--0',
    'evm--1',
    'evm--56',
    'evm--137',
    'evm--42161',
    'evm--10',
    'evm--43114',
    'evm--8453',
    'evm--324',
    'btc--0',
    'lightning--0',
    'ltc--0',
    'doge--0',
    'bch--0',
    'neurai--0',
    'sol--101',
    'tron--0x2b6653dc',
    'ton--mainnet',
    'near--0',
    'xrp--0',
    'cosmos--cosmoshub-4',
    'algo--0',
    'dot--polkadot',
    // Holds the coins and tokens of Polkadot's accounts.
    'dot--asset-hub',
    'fil--314',
    'cfx--1029',
    'ada--0',
    'aptos--1',
    'ckb--mainnet',
    'neo--860833102',
    'nexa--mainnet',
    'dynex--0',
    'sui--mainnet',
    'bfc--mainnet',
    'kaspa--0',
    'alph--mainnet',
    'scdo--1',
    'nostr--0',
    'evm--88813',
    ...LOCAL_NETWORK_IDS,
  ].join(','),
).split(',')
/** Where an account selector starts, and so a new wallet. */
export const FALLBACK_NETWORK_ID = readSetting('FALLBACK_NETWORK_ID', LOCAL_NETWORK_IDS[0] ?? 'evm--88813')
