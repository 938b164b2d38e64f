/*
 * Wraps the transfer server's room methods as typed functions over a JsBridgeE2EEClient. Every
 * call goes through one helper that rewords the bridge's errors, and answers arrive as unknown and
 * are read into the fields that are needed.
 */
import { BridgeError, requestTimeoutCode } from '@bridge/bridgeErrors'
import type { TransferRoomManager } from '@shared/endpoints/transferRooms'
import { KelvraError, KelvraLocalError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { ETranslations } from '@shared/locale/ETranslations'
import type { Socket } from 'socket.io-client'
import { JsBridgeE2EEClient } from './JsBridgeE2EEClient'
import { readRoomId, readRoomUsers, readText } from './readTransferServer'

/** What the transfer server does for this device. */
export function createE2EEServerApiProxy({ socket }: { socket: Socket }) {
  const bridge = new JsBridgeE2EEClient({ socket })
  const call = async (method: keyof TransferRoomManager, params: object = {}): Promise<unknown> => {
    try {
      return await bridge.request({ data: { module: 'roomManager', method, params } })
    } catch (error) {
      // Other errors keep their type, so a cut connection isn't mistaken for a refusal by the
      // server.
      if (!(error instanceof BridgeError)) throw error
      if (error.code === requestTimeoutCode) {
        // Not a KelvraLocalError, which the channel's joinRoom would report as an invalid code.
        throw new KelvraError({ key: ETranslations.global_network_error_help_text })
      }
      // Anybody can run such a server, so its words must not pass for the wallet's.
      throw quoting(new KelvraLocalError(error.message))
    }
  }
  const join = async (method: 'joinRoom' | 'joinRoomAfterCreate', params: object) => {
    const answer = await call(method, params)
    return { userId: readText(answer, 'userId'), roomId: readRoomId(answer) }
  }
  const roomManager = {
    createRoom: async () => ({ roomId: readRoomId(await call('createRoom')) }),
    joinRoom: (params) => join('joinRoom', params),
    joinRoomAfterCreate: (params) => join('joinRoomAfterCreate', params),
    getRoomUsers: async (params) => readRoomUsers(await call('getRoomUsers', params)),
    leaveRoom: (params) => call('leaveRoom', params),
    startTransfer: async (params) => {
      // A falsy answer counts as a failure. The transfer itself begins with the server's
      // startTransfer event, which the channel listens for.
      if (!(await call('startTransfer', params))) throw new KelvraLocalError('Failed to start transfer')
    },
  } satisfies TransferRoomManager
  // After endCalls the bridge can be used again once the socket reconnects, while close is final.
  return { roomManager, close: () => bridge.close(), endCalls: () => bridge.endCalls() }
}
