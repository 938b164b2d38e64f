import { walletTypeRanks } from '@shared/constants/walletTypes'

const ranks = new Map<string, number>(Object.entries(walletTypeRanks))

/** Where the accounts of several wallets stand in one list. */
export const getOrderByWalletType = (type: string): number => ranks.get(type) ?? 0
