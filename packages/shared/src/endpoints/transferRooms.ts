/** What devices and the transfer server say to each other. */
export enum ETransferSocketEvents {
  /** To the server, and its answer. */
  request = 'e2ee-request',
  response = 'e2ee-response',
  /** To the other device in the room. */
  peer = 'e2ee-peer',
  userLeft = 'user-left',
  startTransfer = 'start-transfer',
  roomFull = 'room-full',
}

/** No letter that could be taken for a digit. */
export const TRANSFER_CODE_LETTERS = '0123456789ABCDEFGHJKMNPQRSTVWXYZ'

export type TransferDevice = {
  appPlatformName: string
  appVersion: string
  appBuildNumber: string
  appPlatform: string
  appDeviceName: string
}

/** The last part of the id, behind "--", is six digits. */
export type TransferRoomUser = TransferDevice & { id: string }

export type TransferDirection = { roomId: string; fromUserId: string; toUserId: string }

/** The server's operations. */
export type TransferRoomManager = {
  createRoom: () => Promise<{ roomId: string }>
  joinRoom: (device: TransferDevice & { roomId: string }) => Promise<{ userId: string; roomId: string }>
  joinRoomAfterCreate: TransferRoomManager['joinRoom']
  getRoomUsers: (room: { roomId: string }) => Promise<TransferRoomUser[]>
  leaveRoom: (user: { roomId: string; userId: string }) => Promise<unknown>
  /** Something on success. */
  startTransfer: (direction: TransferDirection) => Promise<unknown>
}
