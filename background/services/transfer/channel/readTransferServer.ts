/*
 * Turns untyped messages into typed values or throws a KelvraLocalError. The readers build on
 * readText, which takes one named field and accepts nothing but a string; room IDs must also pass
 * isRoomId, and names are cleaned before they are shown.
 */
import type { TransferDirection, TransferRoomUser } from '@shared/endpoints/transferRooms'
import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { isRoomId } from '@shared/transfer/pairingCode'

// The server may be anybody's, and so may the device in the room.

export function readText(value: unknown, name: string): string {
  // An empty text passes, since only the type is checked here.
  const text = readFields(value)[name]
  if (typeof text === 'string') return text
  throw new KelvraLocalError(`The other side sent no ${name}`)
}

export function readRoomId(value: unknown): string {
  const roomId = readText(value, 'roomId')
  if (!isRoomId(roomId)) throw new KelvraLocalError('Invalid room ID')
  return roomId
}

/**
 * One bad field makes the whole direction fail, so callers don't get a half-filled one.
 */
export const readDirection = (value: unknown): TransferDirection => ({
  roomId: readRoomId(value),
  fromUserId: readText(value, 'fromUserId'),
  toUserId: readText(value, 'toUserId'),
})

/** What a device calls itself stands in the question whether it gets the wallets. */
const readName = (value: unknown, name: string): string => cleanTokenName(readText(value, name))

export function readRoomUsers(value: unknown): TransferRoomUser[] {
  if (!Array.isArray(value)) throw new KelvraLocalError('The server sent no users')
  // A single malformed user rejects the entire list; an empty list is accepted.
  return value.map((user: unknown) => ({
    id: readText(user, 'id'),
    appPlatformName: readName(user, 'appPlatformName'),
    appVersion: readName(user, 'appVersion'),
    appBuildNumber: readText(user, 'appBuildNumber'),
    appPlatform: readText(user, 'appPlatform'),
    appDeviceName: readName(user, 'appDeviceName'),
  }))
}
