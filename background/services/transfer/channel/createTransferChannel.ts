import { BridgeError } from '@bridge/bridgeErrors'
import type { SyncCipher } from '@secret/index'
import { ETransferSocketEvents } from '@shared/endpoints/transferRooms'
import type { TransferDevice, TransferDirection, TransferRoomUser } from '@shared/endpoints/transferRooms'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import {
  KelvraLocalError,
  TransferInterruptedError,
  TransferInvalidCodeError,
  TransferUnansweredError,
} from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { VudadTransferState } from '@background/states/atoms'
import type { Socket } from 'socket.io-client'
import { createE2EEServerApiProxy } from './createE2EEServerApiProxy'
import { JsBridgeE2EEClientToClient } from './JsBridgeE2EEClientToClient'
import { createKeyPair, createPairingCipher, getSharedSecret, isProofOfCode, proveCode } from './pairing'
import { createPairingCode, readPairingCode } from '@shared/transfer/pairingCode'
import { readDirection, readText } from './readTransferServer'

type Connection = { socket: Socket; server: ReturnType<typeof createE2EEServerApiProxy> }

type Room = {
  id: string
  userId: string
  peer: JsBridgeE2EEClientToClient
  /** Where this device shows it. */
  ownCode?: string
  pairing?: { users: TransferRoomUser[]; cipher: SyncCipher }
  /** One for each start. Data is sent and taken for the current one only, once. */
  transfer?: { fromUserId: string; toUserId: string; isUsed: boolean }
  /** Whoever has given its wallets once has nothing more to give. */
  hasReceived?: boolean
}

type Options = {
  openSocket: (endpoint: string) => Promise<Socket>
  describeDevice: () => Promise<TransferDevice>
  hasWallets: () => Promise<boolean>
  /** Tells the screens. */
  update: (change: Partial<VudadTransferState>) => void
  /** Ends once a page has the data, and fails if none takes it. */
  takeData: (text: string) => Promise<void>
  /** The other device has cancelled or is gone, though the user here waits for it. */
  onInterrupted: () => void
  /** A third device tried to join. */
  onRoomFull: () => void
}

const withoutRoom = {
  status: EVudadTransferStatus.init,
  myCreatedRoomId: undefined,
  pairedRoomId: undefined,
  myUserId: undefined,
  transferDirection: undefined,
}

/** The way from this device to another one of the user's, through a server that can't read along. */
export function createTransferChannel({
  openSocket,
  describeDevice,
  hasWallets,
  update,
  takeData,
  onInterrupted,
  onRoomFull,
}: Options) {
  const connecting = new Semaphore()
  const entering = new Semaphore()
  let connection: Connection | undefined
  let room: Room | undefined

  const forgetRoom = () => {
    room?.peer.close()
    room = undefined
    update(withoutRoom)
  }
  /** Whoever is sending hears of it by the answer that fails, and who has received is done. */
  const isWaitingForOther = () => Boolean(room?.pairing) && !room?.hasReceived && !room?.transfer?.isUsed
  const loseRoom = () => {
    const wasWaiting = isWaitingForOther()
    forgetRoom()
    if (wasWaiting) onInterrupted()
  }
  const requireServer = () => {
    if (!connection?.socket.connected) throw new TransferInterruptedError()
    return connection.server.roomManager
  }
  const requirePairedRoom = (roomId?: string) => {
    if (!room?.pairing) throw new KelvraLocalError('Paired room ID is required')
    if (roomId !== undefined && roomId !== room.id) throw new KelvraLocalError('Room ID not verified')
    return { ...room, pairing: room.pairing }
  }

  const leaveRoom = async () => {
    if (!room) return
    const { id: roomId, userId } = room
    forgetRoom()
    // Whoever is cut off has left already.
    if (connection?.socket.connected) await requireServer().leaveRoom({ roomId, userId })
  }
  const leaveRoomSilently = () => void leaveRoom().catch(() => undefined)

  /** `isSender` is where the user begins, who may swap them. */
  const completePairing = async (
    paired: Room,
    { pairingCode, sharedSecret, isSender }: { pairingCode: string; sharedSecret: string; isSender: boolean },
  ) => {
    const { id: roomId, userId: ownId } = paired
    const users = await requireServer().getRoomUsers({ roomId })
    const otherId = users.find(({ id }) => id !== ownId)?.id
    if (!otherId) throw new TransferInterruptedError()
    const cipher = await createPairingCipher({ roomId, pairingCode, sharedSecret, users })
    if (room !== paired) throw new TransferInterruptedError()
    paired.pairing = { users, cipher }
    update({
      status: EVudadTransferStatus.paired,
      pairedRoomId: roomId,
      transferDirection: isSender
        ? { fromUserId: ownId, toUserId: otherId }
        : { fromUserId: otherId, toUserId: ownId },
    })
  }

  /** Both devices must be in the room, or a code would be made of a stranger's id. */
  const isBetweenUsers = ({ fromUserId, toUserId }: Omit<TransferDirection, 'roomId'>) => {
    const ids = room?.pairing?.users.map(({ id }) => id) ?? []
    return fromUserId !== toUserId && ids.includes(fromUserId) && ids.includes(toUserId)
  }

  const handleTransferDirectionChanged = ({ roomId, fromUserId, toUserId }: TransferDirection) => {
    const { transfer } = requirePairedRoom(roomId)
    if (transfer || !isBetweenUsers({ fromUserId, toUserId })) {
      throw new KelvraLocalError('The direction can not be changed now')
    }
    update({ transferDirection: { fromUserId, toUserId } })
  }

  const endTransfer = () => {
    if (!room?.transfer) return
    const { fromUserId, toUserId } = room.transfer
    room.transfer = undefined
    update({ status: EVudadTransferStatus.paired, transferDirection: { fromUserId, toUserId } })
  }

  // What the other device may ask of this one.

  const answerVerifyPairingCode = async (answering: Room, params: unknown) => {
    const { ownCode: pairingCode } = answering
    const proof = readText(params, 'encryptedData')
    if (!pairingCode || answering.pairing || !(await isProofOfCode({ proof, pairingCode }))) {
      throw new TransferInvalidCodeError()
    }
    const keys = await createKeyPair()
    const sharedSecret = await getSharedSecret(keys, readText(params, 'clientPublicKey'))
    // A new phone that shows the code is there to receive.
    const isSender = await hasWallets()
    await completePairing(answering, { pairingCode, sharedSecret, isSender })
    return { success: true, serverPublicKey: keys.publicKey, isSender }
  }

  const receiveTransferData = async (receiving: Room, params: unknown) => {
    const { pairing, transfer, userId, hasReceived } = receiving
    if (!pairing || transfer?.toUserId !== userId || transfer.isUsed || hasReceived) {
      throw new KelvraLocalError('This device does not wait for data')
    }
    transfer.isUsed = true
    const rawData = readText(params, 'rawData')
    const text = await pairing.cipher.decrypt(rawData)
    if (receiving.transfer !== transfer) throw new TransferInterruptedError()
    await takeData(text)
    receiving.hasReceived = true
    return { success: true, receipt: await pairing.cipher.hideName(rawData) }
  }

  const answerPeer = async (answering: Room, data: unknown): Promise<unknown> => {
    const { module, method, params } = readFields(data)
    if (module !== 'api') {
      throw new KelvraLocalError(`Unknown E2EE Client to Client API module: ${String(module)}`)
    }
    if (method === 'verifyPairingCode') return answerVerifyPairingCode(answering, params)
    if (method === 'sendTransferData') return receiveTransferData(answering, params)
    if (method === 'changeTransferDirection') {
      const direction = readDirection(params)
      handleTransferDirectionChanged(direction)
      return direction
    }
    if (method === 'cancelTransfer') {
      const wasWaiting = answering.transfer && isWaitingForOther()
      endTransfer()
      if (wasWaiting) onInterrupted()
      return undefined
    }
    throw new KelvraLocalError(`Unknown method: ${String(method)}`)
  }
  const askPeer = ({ peer }: Room, method: string, params: object = {}) =>
    peer.request({ data: { module: 'api', method, params } })

  const enterRoom = async ({ roomId, isJoinAfterCreate }: { roomId: string; isJoinAfterCreate: boolean }) => {
    const server = requireServer()
    const device = { ...(await describeDevice()), roomId }
    const joined = await (isJoinAfterCreate ? server.joinRoomAfterCreate(device) : server.joinRoom(device))
    if (!connection?.socket.connected) throw new TransferInterruptedError()
    // The server takes this device out of its former room.
    forgetRoom()
    const entered: Room = {
      id: joined.roomId,
      userId: joined.userId,
      peer: new JsBridgeE2EEClientToClient({
        socket: connection.socket,
        roomId: joined.roomId,
        receiveHandler: ({ data }) => answerPeer(entered, data),
      }),
    }
    room = entered
    update({ myUserId: joined.userId })
    return { joined, entered }
  }

  const listen = (socket: Socket) => {
    const server = createE2EEServerApiProxy({ socket })
    socket.on('connect', () => {
      // The server knows nothing of the room that there was before.
      forgetRoom()
      update({ websocketConnected: true, websocketError: undefined, shouldPreventExit: true })
    })
    socket.on('disconnect', () => {
      server.endCalls()
      loseRoom()
      update({ websocketConnected: false, websocketError: 'WebSocket disconnected' })
    })
    socket.on('connect_error', ({ message }) => {
      forgetRoom()
      update({ websocketConnected: false, websocketError: message || 'WebSocket connection error' })
    })
    socket.on(ETransferSocketEvents.userLeft, (event: unknown) => {
      if (!room || readFields(event).roomId !== room.id) return
      if (room.pairing) {
        const { id: roomId, userId } = room
        loseRoom()
        void server.roomManager.leaveRoom({ roomId, userId }).catch(() => undefined)
      }
      // Whoever failed to pair leaves the code as good as it was. Without its owner, nobody is left to pair with.
      else if (!room.ownCode) leaveRoomSilently()
    })
    socket.on(ETransferSocketEvents.roomFull, (event: unknown) => {
      if (!room || readFields(event).roomId !== room.id) return
      if (room.pairing) onRoomFull()
      // Also where somebody without the code keeps the other device out.
      leaveRoomSilently()
    })
    socket.on(ETransferSocketEvents.startTransfer, (event: unknown) => {
      const { roomId, fromUserId, toUserId, randomNumber } = readFields(event)
      if (!room?.pairing || roomId !== room.id || room.transfer) return
      if (typeof fromUserId !== 'string' || typeof toUserId !== 'string' || typeof randomNumber !== 'string')
        return
      if (!isBetweenUsers({ fromUserId, toUserId })) return
      room.transfer = { fromUserId, toUserId, isUsed: false }
      update({
        status: EVudadTransferStatus.transferring,
        transferDirection: { fromUserId, toUserId, randomNumber },
      })
    })
    connection = { socket, server }
  }

  const close = () => {
    const closing = connection
    connection = undefined
    if (closing) {
      closing.socket.off()
      closing.server.close()
      closing.socket.disconnect()
    }
    forgetRoom()
    update({ websocketConnected: false, websocketError: undefined })
  }

  return {
    initWebSocket: ({ endpoint }: { endpoint: string }): Promise<void> =>
      connecting.runExclusive(async () => {
        close()
        try {
          listen(await openSocket(endpoint))
        } catch (error) {
          // The user's own server may have an address that can't be one.
          update({ websocketError: String(error) })
        }
      }),

    /** Waits for an opening on its way, which would otherwise outlive the page. */
    disconnectWebSocket: (): Promise<void> => connecting.runExclusive(close),

    /** With the code that lets another device in. */
    createRoom: () =>
      entering.runExclusive(async () => {
        const { roomId } = await requireServer().createRoom()
        const { joined, entered } = await enterRoom({ roomId, isJoinAfterCreate: true })
        const pairingCode = createPairingCode({ roomId })
        entered.ownCode = pairingCode
        update({ myCreatedRoomId: roomId })
        return { ...joined, pairingCode }
      }),

    joinRoom: ({ roomId }: { roomId: string }) =>
      entering.runExclusive(async () => {
        if (roomId === room?.id) throw new TransferInvalidCodeError()
        try {
          return (await enterRoom({ roomId, isJoinAfterCreate: false })).joined
        } catch (error) {
          // Nobody waits there, or two do already.
          throw error instanceof KelvraLocalError ? new TransferInvalidCodeError() : error
        }
      }),

    getRoomUsers: (params: { roomId: string }) => requireServer().getRoomUsers(params),

    /** For the device that has joined. */
    async verifyPairingCode(params: { pairingCode: string }): Promise<void> {
      const { pairingCode, roomId } = readPairingCode(params.pairingCode)
      const joining = room
      if (joining?.id !== roomId) throw new KelvraLocalError('Client to Client API not initialized')
      try {
        const keys = await createKeyPair()
        const answer = readFields(
          await askPeer(joining, 'verifyPairingCode', {
            userId: joining.userId,
            encryptedData: await proveCode(pairingCode),
            clientPublicKey: keys.publicKey,
          }),
        )
        if (!answer.success || !answer.serverPublicKey) {
          throw new KelvraLocalError('ECDHE key exchange failed: server verification unsuccessful')
        }
        const sharedSecret = await getSharedSecret(keys, answer.serverPublicKey)
        await completePairing(joining, { pairingCode, sharedSecret, isSender: !answer.isSender })
      } catch (error) {
        if (room === joining) leaveRoomSilently()
        // The other device's own words are for developers.
        throw error instanceof BridgeError ? new TransferInvalidCodeError() : error
      }
    },

    async changeTransferDirection(direction: TransferDirection): Promise<TransferDirection> {
      handleTransferDirectionChanged(direction)
      const answer = readDirection(await askPeer(requirePairedRoom(), 'changeTransferDirection', direction))
      handleTransferDirectionChanged(answer)
      return answer
    },

    async startTransfer({ roomId, fromUserId, toUserId }: TransferDirection): Promise<void> {
      requirePairedRoom(roomId)
      if (!fromUserId || !toUserId) throw new KelvraLocalError('From user ID and to user ID are required')
      if (fromUserId === toUserId) {
        throw new KelvraLocalError('From user ID and to user ID cannot be the same')
      }
      await requireServer().startTransfer({ roomId, fromUserId, toUserId })
    },

    /** What is asked of the user meanwhile may take long. By then the transfer may be another one, or cancelled. */
    async sendData(prepare: () => Promise<string>): Promise<void> {
      const sending = requirePairedRoom()
      const { transfer, userId, pairing } = sending
      if (transfer?.fromUserId !== userId || transfer.isUsed) {
        throw new KelvraLocalError('This device is not to send data')
      }
      const text = await prepare()
      if (room?.transfer !== transfer || transfer.isUsed) throw new TransferInterruptedError()
      transfer.isUsed = true
      const rawData = await pairing.cipher.encrypt(text)
      try {
        const { receipt } = readFields(await askPeer(sending, 'sendTransferData', { rawData }))
        // The server could say that all has arrived, and the user would give the old phone away.
        if (receipt !== (await pairing.cipher.hideName(rawData))) throw new TransferUnansweredError()
      } catch (error) {
        throw error instanceof BridgeError ? new TransferInterruptedError() : new TransferUnansweredError()
      }
    },

    /** Both devices stay paired, so that the next try needs no new code. */
    async cancelTransfer(): Promise<void> {
      const cancelled = room
      if (!cancelled?.transfer) return
      endTransfer()
      await askPeer(cancelled, 'cancelTransfer').catch(() => undefined)
    },

    handleLeaveRoom: leaveRoom,

    /** The code on the screen lets nobody in any more. */
    clearSensitiveData(): void {
      if (!room) return
      room.ownCode = undefined
      room.pairing = undefined
    },
  }
}
