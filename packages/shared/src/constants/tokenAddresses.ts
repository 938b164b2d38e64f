export const EthereumPol = '0x455e53cbb86018ac2b8092fdcd39d8444affc3f6'
export const EthereumUSDC = '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48'
export const EthereumUSDT = '0xdAC17F958D2ee523a2206206994597C13D831ec7'
export const EthereumDAI = '0x6B175474E89094C44Da98b954EedeAC495271d0F'
export const EthereumWETH = '0xC02aaA39b223FE8D0A0e5C4F27eAD9083C756Cc2'
export const EthereumCbBTC = '0xcbB7C0000aB88B473b1f5aFd9ef808440eed33Bf'
export const EthereumWBTC = '0x2260FAC5E5542a773Aa44fBCfeDf7C193bc2C599'
export const EthereumUSDF = '0xFa2B947eEc368f42195f24F36d2aF29f7c24CeC2'
export const EthereumUSDe = '0x4c9EDD5852cd905f086C759E8383e09bff1E68B3'
export const EthereumMORPHO = '0x58D97B57BB95320F9a05dC918Aef65434969c2B2'
export const BinanceSmartChainUSDT = '0x55d398326f99059fF775485246999027B3197955'
export const BinanceSmartChainLISTA = '0xFceB31A79F71AC9CBDCF853519c1b12D379EdC46'
export const SuiUSDC = '0xdba34672e30cb065b1f93e3ab55318768fd6fef66c15942c9f7cb846e2f900e7::usdc::USDC'
export const SuiWBTC = '0xaafb102dd0902f5055cadecd687fb5b71ca82ef0e0285d90afde828ec58ca96b::btc::BTC'

export const MorphoBundlerContract = '0x4095f064b8d3c3548a3bebfd0bbfd04750e30077'
export const MorphoUSDCVaultAddress = '0x974c8FBf4fd795F66B85B73ebC988A51F1A040a9'

/** The address of every account that stands for all networks. */
export const ALL_NETWORK_ACCOUNT_MOCK_ADDRESS = 'AllNetworkMockAddress'

/** Stands for a network's native coin, which has no contract. */
export const EMPTY_NATIVE_TOKEN_ADDRESS = ''
/** Stands for the native coin where an empty address would count as missing. Idle. */
export const NATIVE_TOKEN_MOCK_ADDRESS = '$$native##'
