/*
 * Writes the chosen server to simpleDb; usePairDevices waits for this before it disconnects, so
 * that the reconnect comes after the write.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'

/** Takes effect with the next connection. */
export const vudadTransferSaveCustomServer = (config: {
  customServerUrl: string
  serverType: EVudadTransferServerType
}): Promise<void> => backgroundApiProxy.simpleDb.vudadTransfer.saveServerConfig(config)
