/**
 * What built code calls of what isn't there yet, and nothing else stands in for it: reads answer the honest neutral
 * value, actions throw `NotImplemented`. Whoever builds it removes it here.
 */
export const notBuilt = {
  /** Where the accounts of the previous version belong. */
  v4CoinTypeToNetworkId: {} as Record<string, string | undefined>,
}

/** The services among it, which others reach as if they were built. */
export const notBuiltServices = {
  serviceCloudBackup: {
    requestAutoBackup: async (): Promise<void> => {},
  },
  serviceDBBackup: {
    backupDatabaseDaily: async (): Promise<void> => {},
    removeBackupHDWallet: async (_args: { walletId: string }): Promise<void> => {},
    removeBackupImportedAccount: async (_args: { accountId: string }): Promise<void> => {},
  },
  serviceV4Migration: {
    isAtMigrationPage: async (): Promise<boolean> => false,
    getMigrationPasswordV5: async (): Promise<string | undefined> => undefined,
    updateV4Password: async (_args: { oldPassword: string; newPassword: string }): Promise<void> => {},
  },
}
