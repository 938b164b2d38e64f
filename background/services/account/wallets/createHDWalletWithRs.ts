import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { ensureSensitiveTextEncoded } from '@secret/index'
import type { EncryptedCredential } from '@secret/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { walletAvatars } from '@shared/constants/walletAvatars'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import { maySameHDWalletBeAdded } from '../metadata/maySameHDWalletBeAdded'
import type { HDWalletOptions } from './createHDWallet'

/** A phrase that has its wallet already gets no second one. To be called for one wallet at a time. */
export async function createHDWalletWithRs({
  backgroundApi,
  rs,
  password,
  name,
  avatarInfo = getRandomAvatar(),
  walletHash,
  walletXfp,
  isWalletBackedUp = false,
}: HDWalletOptions & {
  backgroundApi: BackgroundApi
  /** The phrase, encrypted under the password. */
  rs: EncryptedCredential
  /** Encoded. */
  password: string
  walletHash?: string
  walletXfp?: string
}): Promise<CreatedWallet> {
  const { localDb, serviceAccount, serviceDBBackup, simpleDb } = backgroundApi
  if (platformEnv.isWebDappMode) {
    throw new KelvraLocalError('createHDWallet ERROR: Not supported in Dapp mode')
  }
  ensureSensitiveTextEncoded(password)
  // It takes all wallets for backed up that it finds, so a new one must come after it.
  await serviceAccount.migrateHdWalletsBackedUpStatus()

  if (walletHash && !(await maySameHDWalletBeAdded())) {
    const existing = await findWalletByHash({ backgroundApi, walletHash })
    if (existing) return existing
  }
  // First: were the app to end in between, somebody would read that the words of this wallet open nothing.
  await simpleDb.appStatus.setHasUnusedWords(false)
  const created = await localDb.createHDWallet({
    password,
    rs,
    name,
    avatar: avatarInfo,
    backuped: isWalletBackedUp,
    walletHash,
    walletXfp,
  })
  await serviceDBBackup.expireBackup()
  await wait(100)
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  return created
}

async function findWalletByHash({
  backgroundApi: { localDb },
  walletHash,
}: {
  backgroundApi: BackgroundApi
  walletHash: string
}): Promise<CreatedWallet | undefined> {
  const { wallets } = await localDb.getAllWallets()
  const walletId = wallets.find(({ hash }) => hash === walletHash)?.id
  if (!walletId) return undefined
  await localDb.addIndexedAccount({ walletId, indexes: [0], skipIfExists: true })
  return {
    wallet: await localDb.getWallet({ walletId }),
    indexedAccount: await localDb.getIndexedAccount({
      id: accountHelpers.buildIndexedAccountId({ walletId, index: 0 }),
    }),
    isOverrideWallet: true,
  }
}

const getRandomAvatar = (): WalletAvatarInfo => ({
  img: walletAvatars[Math.floor(Math.random() * walletAvatars.length)],
})
