/*
 * Loads one wallet as a copy and refills it with its device. A device that can't be found leaves
 * the wallet readable, just without device info.
 */
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { getWalletDeviceSafe } from '../devices/getWalletDevice'
import { copyRecord } from '../storage/copyRecord'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { refillWalletInfo } from './refillWalletInfo'

type ById = { db: LocalDbReader; walletId: string }

/** Fails when there is no such wallet. */
export function getWallet({ db, walletId }: ById): RefilledWallet {
  const wallet = copyRecord(getLiveRecord({ tx: db, name: 'Wallet', id: walletId }))
  const device = getWalletDeviceSafe({ db, dbWallet: wallet })
  return refillWalletInfo({ wallet, allDevices: device ? [device] : [] })
}

/**
 * Checks for the record first, so a missing wallet gives undefined, while other errors from
 * getWallet still come through.
 */
export const getWalletSafe = ({ db, walletId }: ById): RefilledWallet | undefined =>
  db.get({ store: 'Wallet', id: walletId }) && getWallet({ db, walletId })
