import type { BackgroundApi } from '@background/api/BackgroundApi'
import { v4migrationAtom, v4migrationPersistAtom } from '@background/states/atoms'
import { decodeSensitiveTextAsync } from '@secret/index'
import { PasswordRegex } from '@shared/constants/password'
import { EPasswordMode } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { compareNaturally } from '@shared/helpers/compareNaturally'
import type { V4MigrationKind, V4MigrationSummary, V4NotMoved } from '@shared/types/v4Migration'
import { attempt } from './managers/attempt'
import type { V4MigrationRun } from './V4MigrationRun'

type Background = { backgroundApi: BackgroundApi }
type Entry = Awaited<
  ReturnType<BackgroundApi['serviceV4Migration']['migrationAccount']['getV4Wallets']>
>[number]

/** Percent of the progress that wallets and accounts take. */
const ACCOUNTS_SHARE = 90

/** What fails stays behind and is named; the rest goes on. After a stop in between, the next run does what is missing. */
export async function startV4MigrationFlow({ backgroundApi }: Background): Promise<V4MigrationSummary> {
  await settleTodaysPassword({ backgroundApi })
  await v4migrationAtom.set((state) => ({ ...state, isProcessing: true, progress: 0 }))
  try {
    const notMoved: V4MigrationSummary['notMoved'] = []
    const entries = await getWalletsInOrder({ backgroundApi })
    const run = createRun({ notMoved, accountCount: entries.flatMap(({ wallet }) => wallet.accounts).length })
    for (const entry of entries) await migrateWallet({ backgroundApi, entry, run })
    await migrateOtherData({ backgroundApi, run })
    const { count } = await backgroundApi.v4dbHubs.v4localDb.getRecordsCount({ name: 'Credential' })
    const summary = {
      ...(await countMoved({ backgroundApi, entries })),
      hasOldSecrets: count > 0,
      notMoved,
    }
    await v4migrationPersistAtom.set((state) => ({ ...state, v4migrationAutoStartDisabled: true }))
    await v4migrationAtom.set((state) => ({ ...state, progress: 100 }))
    // Whoever has laid the phone aside meanwhile finds it locked.
    backgroundApi.serviceV4Migration.migrationPayload = undefined
    return summary
  } finally {
    await v4migrationAtom.set((state) => ({ ...state, isProcessing: false }))
    // Wallets made of stored keys tell nobody by themselves, and the home tab would go on saying that there is none.
    appEventBus.emit(EAppEventBusNames.WalletUpdate)
  }
}

/** Where the app has no password yet, the old one goes on, unless today's rules refuse it: then the user sets another. */
async function settleTodaysPassword({ backgroundApi }: Background): Promise<void> {
  const { localDb, servicePassword, serviceV4Migration } = backgroundApi
  const { migrationPayload: payload } = serviceV4Migration
  if (!payload) throw new KelvraLocalError('The migration was not prepared')
  const { v4password, isV4PasswordStored } = payload
  if (!(await localDb.isPasswordSet())) {
    const { isV4AddressBookAvailable } = await serviceV4Migration.shouldMigratePassword()
    // The rest is no secret. Without the old password, phrases and keys stay behind.
    if (!v4password && !isV4AddressBookAvailable) return
    // Nobody has typed the stored one: whoever has forgotten it couldn't open the app without a finger.
    if (
      v4password &&
      !isV4PasswordStored &&
      (await isAllowedToday({ backgroundApi, password: v4password }))
    ) {
      await serviceV4Migration.migrationAccount.migrateV4PasswordToV5()
      payload.v5password = v4password
      payload.isOldPasswordKept = true
    }
  }
  payload.v5password ??= (await servicePassword.promptPasswordVerify()).password
}

/** The lock page drops letters that the old one took: with one of them, the password would never open the app again. */
async function isAllowedToday({ backgroundApi, password }: Background & { password: string }) {
  try {
    const passwordMode = EPasswordMode.PASSWORD
    await backgroundApi.servicePassword.validatePasswordValidRules({ password, passwordMode })
    return (await decodeSensitiveTextAsync({ encodedText: password })).search(PasswordRegex) === -1
  } catch {
    return false
  }
}

/** Hidden wallets come after their device's own, whose id theirs begin with. */
async function getWalletsInOrder({ backgroundApi }: Background): Promise<Entry[]> {
  const entries = await backgroundApi.serviceV4Migration.migrationAccount.getV4Wallets()
  const rank = ({ isHD, isHw, isImported }: Entry) => [isHD, isHw, isImported, true].indexOf(true)
  return entries.toSorted((a, b) => rank(a) - rank(b) || compareNaturally(a.wallet.id, b.wallet.id))
}

function createRun({
  notMoved,
  accountCount,
}: {
  notMoved: V4MigrationSummary['notMoved']
  accountCount: number
}): V4MigrationRun {
  let done = 0
  return {
    isResumeMode: true,
    notMoved,
    onAccountDone: () => {
      done += 1
      const progress = Math.floor((done / accountCount) * ACCOUNTS_SHARE)
      void v4migrationAtom.set((state) => ({ ...state, progress }))
    },
  }
}

async function migrateWallet({
  backgroundApi,
  entry: { wallet: v4wallet, isHD, isHw, isImported, isWatching },
  run,
}: Background & { entry: Entry; run: V4MigrationRun }): Promise<void> {
  const { migrationAccount } = backgroundApi.serviceV4Migration
  if (isHD) await migrationAccount.migrateHdWallet({ v4wallet, run })
  else if (isHw) await migrationAccount.migrateHwWallet({ v4wallet, run })
  else if (isImported) await migrationAccount.migrateImportedAccounts({ v4wallet, run })
  else if (isWatching) await migrationAccount.migrateWatchingAccounts({ v4wallet, run })
  else {
    // Their keys lie in other apps, which have to be connected again.
    for (const { name } of await migrationAccount.getV4AccountsOfWallet({ v4wallet })) {
      run.notMoved.push({
        kind: 'account',
        name,
        reason: { key: ETranslations.v4_migration_left_reconnect },
      })
      run.onAccountDone()
    }
  }
}

/** Accounts of other apps have none here. */
const mayHoldSecrets = ({ kind, reason }: V4NotMoved): boolean =>
  (kind === 'wallet' || kind === 'account') && reason.key !== ETranslations.v4_migration_left_reconnect

async function migrateOtherData({ backgroundApi, run }: Background & { run: V4MigrationRun }): Promise<void> {
  const { serviceV4Migration, v4dbHubs } = backgroundApi
  const password = await serviceV4Migration.getMigrationPasswordV5()
  const steps: [V4MigrationKind, () => Promise<unknown>][] = [
    [
      'addressBook',
      async () =>
        password && serviceV4Migration.migrationAddressBook.convertV4ContactsToV5({ run, password }),
    ],
    ['history', () => serviceV4Migration.migrationHistory.convertV4HistoryToV5({ run })],
    ['bookmarks', () => serviceV4Migration.migrationDiscover.convertV4DiscoverToV5()],
    ['settings', () => serviceV4Migration.migrateBaseSettings()],
    [
      'biometrics',
      async () => {
        const { migrationSecurePassword: manager } = serviceV4Migration
        const isStillNeeded = run.notMoved.some(mayHoldSecrets)
        if (!(await manager.convertV4SecurePasswordToV5({ isStillNeeded }))) {
          await manager.writeSecurePasswordToV5()
        }
      },
    ],
    ['tokens', () => serviceV4Migration.migrationCustomTokens.convertV4CustomTokensToV5({ run })],
  ]
  for (const [kind, move] of steps) {
    await attempt({ manager: serviceV4Migration.migrationAccount, run, kind, name: '' }, () =>
      v4dbHubs.logger.runAsyncWithCatch(move, { name: `migrate ${kind}`, errorResultFn: 'throwError' }),
    )
  }
}

/** As they are here now: two of the same phrase have become one. */
async function countMoved({
  backgroundApi,
  entries,
}: Background & { entries: Entry[] }): Promise<{ wallets: number; accounts: number }> {
  const { v4MigrationResult } = backgroundApi.simpleDb
  const wallets = new Set<string | undefined>()
  const accounts = new Set<string | undefined>()
  for (const { wallet } of entries) {
    wallets.add(await v4MigrationResult.getV5WalletIdByV4WalletId({ v4walletId: wallet.id }))
    for (const v4accountId of wallet.accounts) {
      accounts.add(await v4MigrationResult.getV5AccountIdByV4AccountId({ v4accountId }))
    }
  }
  const count = (ids: Set<string | undefined>) => [...ids].filter(Boolean).length
  return { wallets: count(wallets), accounts: count(accounts) }
}
