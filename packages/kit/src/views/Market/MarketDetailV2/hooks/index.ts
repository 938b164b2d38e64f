export { useAutoRefreshTokenDetail } from './useAutoRefreshTokenDetail'
export { useMarketHolders } from './useMarketHolders'
export { useTokenDetail } from './useTokenDetail'
