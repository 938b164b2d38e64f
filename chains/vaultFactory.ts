import { VaultFactory } from './base/VaultFactory'
import { createVault } from './createVault'

export const vaultFactory = new VaultFactory({ vaultCreator: createVault })
