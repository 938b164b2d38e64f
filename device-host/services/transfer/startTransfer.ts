/*
 * Brings sockets together in rooms and relays messages between them. All connections share the
 * rooms map, while ownRoom belongs to one connection, so a socket is in one room at most. A
 * request names an operation, which runs at once and is answered on the same socket with data or
 * an error. Peer messages go to the other users of the sender's room. A room lives in memory until
 * its last user leaves or disconnects.
 */
import { randomInt, randomUUID } from 'node:crypto'
import type { Socket } from 'socket.io'
import { ETransferSocketEvents, TRANSFER_CODE_LETTERS } from '@shared/endpoints/transferRooms'
import type { TransferRoomManager, TransferRoomUser } from '@shared/endpoints/transferRooms'
import { isRecord, readFields, readText } from '../../readFields'
import type { StartService } from '../Service'

type Room = { id: string; users: Map<Socket, TransferRoomUser> }
/**
 * Awaited strips the promises: operations answer synchronously, so whatever they throw lands in
 * the try around the call. An async one would slip past it.
 */
type Operations = {
  [Name in keyof TransferRoomManager]: (
    params: Record<string, unknown>,
  ) => Awaited<ReturnType<TransferRoomManager[Name]>>
}

const mostUsers = 2

/**
 * Padding keeps six digits: 42 becomes "000042".
 */
const pickDigits = () => String(randomInt(1_000_000)).padStart(6, '0')
const pickGroup = () =>
  Array.from({ length: 5 }, () => TRANSFER_CODE_LETTERS[randomInt(TRANSFER_CODE_LETTERS.length)]).join('')

/** Rooms in which two devices meet. What they tell each other passes through unread. */
export const startTransfer: StartService = () => {
  const rooms = new Map<string, Room>()

  const connect = (socket: Socket) => {
    let ownRoom: Room | undefined

    const leave = () => {
      // ownRoom is cleared first, so a second call does nothing, as when a socket leaves and then
      // disconnects. The socket is taken out before the others are told, so it gets no userLeft of
      // its own.
      const room = ownRoom
      ownRoom = undefined
      if (!room) return
      room.users.delete(socket)
      for (const other of room.users.keys()) other.emit(ETransferSocketEvents.userLeft, { roomId: room.id })
      if (room.users.size === 0) rooms.delete(room.id)
    }
    /** The room of whoever asks about it: ids alone tell a stranger nothing. */
    const findOwnRoom = (params: Record<string, unknown>): Room => {
      if (ownRoom && ownRoom.id === readText(params, 'roomId')) return ownRoom
      throw new Error('You are not in this room')
    }
    const join: Operations['joinRoom'] = (params) => {
      const room = rooms.get(readText(params, 'roomId'))
      if (!room) throw new Error('There is no such room')
      // This check comes before leave, so a socket turned away from a full room keeps the room it
      // had. One that is already inside may join again even when two are there.
      if (room.users.size >= mostUsers && !room.users.has(socket)) {
        for (const user of room.users.keys()) {
          user.emit(ETransferSocketEvents.roomFull, { roomId: room.id })
        }
        throw new Error('The room is full')
      }
      // Joining the same room again must not leave it first: a lone user would delete the room
      // from the map and then sit in one that nobody can find.
      if (ownRoom !== room) leave()
      ownRoom = room
      const read = (name: string) => readText(params, name).slice(0, 100)
      const id = `${randomUUID()}--${pickDigits()}`
      // Keyed by socket, so joining again replaces the entry and its id instead of taking a second
      // place.
      room.users.set(socket, {
        id,
        appPlatformName: read('appPlatformName'),
        appVersion: read('appVersion'),
        appBuildNumber: read('appBuildNumber'),
        appPlatform: read('appPlatform'),
        appDeviceName: read('appDeviceName'),
      })
      return { userId: id, roomId: room.id }
    }

    const operations: Operations = {
      createRoom: () => {
        // A socket that creates a room gives up its former one. It isn't a user of the new room
        // until it joins, so the room starts with none.
        leave()
        ownRoom = { id: `${pickGroup()}-${pickGroup()}`, users: new Map() }
        rooms.set(ownRoom.id, ownRoom)
        return { roomId: ownRoom.id }
      },
      joinRoom: join,
      joinRoomAfterCreate: join,
      getRoomUsers: (params) => [...findOwnRoom(params).users.values()],
      leaveRoom: (params) => {
        // A late goodbye to an earlier room.
        if (ownRoom?.id === params.roomId) leave()
        return { success: true }
      },
      startTransfer: (params) => {
        const { id: roomId, users } = findOwnRoom(params)
        const fromUserId = readText(params, 'fromUserId')
        const toUserId = readText(params, 'toUserId')
        const ids = [...users.values()].map(({ id }) => id)
        // Both ids must be of users now in the caller's room, and differ. An id from before a
        // second join no longer counts.
        if (fromUserId === toUserId || !ids.includes(fromUserId) || !ids.includes(toUserId)) {
          throw new Error('Both devices have to be in the room')
        }
        // Built once before the loop, so both devices get the same randomNumber.
        const start = { roomId, fromUserId, toUserId, randomNumber: pickDigits() }
        for (const user of users.keys()) user.emit(ETransferSocketEvents.startTransfer, start)
        return { success: true }
      },
    }
    // Own keys only: an inherited name such as "toString" is no operation.
    const isOperation = (name: string): name is keyof Operations => Object.hasOwn(operations, name)

    socket.on(ETransferSocketEvents.request, (message: unknown) => {
      if (!isRecord(message)) return
      // The request's id is sent back, so that the asker can match the answer to it.
      const answer = { id: message.id, type: 'RESPONSE' }
      try {
        const { module, method, params } = readFields(message.data)
        if (module !== 'roomManager' || typeof method !== 'string' || !isOperation(method)) {
          throw new Error('The transfer server has no such operation')
        }
        const data = operations[method](isRecord(params) ? params : {})
        socket.emit(ETransferSocketEvents.response, { ...answer, data })
      } catch (error) {
        const text = error instanceof Error ? error.message : 'The transfer server failed'
        socket.emit(ETransferSocketEvents.response, { ...answer, error: { message: text } })
      }
    })
    socket.on(ETransferSocketEvents.peer, (message: unknown) => {
      // Meant for the other device of a room that this one has left.
      if (!isRecord(message) || !ownRoom || message.roomId !== ownRoom.id) return
      for (const user of ownRoom.users.keys()) {
        if (user !== socket) user.emit(ETransferSocketEvents.peer, message)
      }
    })
    socket.on('disconnect', leave)
  }

  return { connect }
}
