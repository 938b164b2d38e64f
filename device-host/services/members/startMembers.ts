/*
 * Serves accounts: signing in by a mailed code, the devices that are logged in, sync, and what a
 * code must confirm. The sign-in answers hand out an access token; the calls then find the member
 * by the token of their caller. Codes are bound to a purpose, a text that has to be put together
 * alike when a code is made and when it is used. A map of open sockets lets a change made on one
 * device be announced to the others.
 */
import { randomUUID } from 'node:crypto'
import type { Socket } from 'socket.io'
import { simulatedLoginPaths } from '@platform/ports/hostProtocol'
import { EAppSocketEventNames, EVudadEmailOTPScene } from '@shared/endpoints/serverEnums'
import type { VudadDevice } from '@shared/types/member'
import { HttpError } from '../../HttpError'
import { readBody } from '../../readBody'
import { readFields, readText } from '../../readFields'
import { forgetMember, openMember } from '../referral/openMember'
import { readPayoutAddress, setPayoutAddress } from '../referral/setPayoutAddress'
import type { Answer, Caller, StartService } from '../Service'
import { createCodes } from './createCodes'
import { createMemberBook } from './createMemberBook'
import { createSyncStore } from './createSyncStore'
import { readCaller } from './readCaller'
import { readSyncCheck, readSyncDownload, readSyncUpload } from './readSyncRequests'

/**
 * Only reported, in the user info: five logins are within the limit, and the sixth sets the flag
 * without being refused here.
 */
const mostDevices = 5

/**
 * Wraps a function from fields to reply into an HTTP answer with a JSON body of at most 10,000
 * bytes. Nothing may be cached, as the replies carry codes and access tokens.
 */
const answerWith =
  (createReply: (fields: Record<string, unknown>) => Promise<unknown>): Answer =>
  async ({ request, response }) => {
    const body = new TextDecoder().decode(await readBody({ request, maxBytes: 10_000 }))
    const reply = await createReply(readFields(JSON.parse(body)))
    response
      .writeHead(200, { 'content-type': 'application/json', 'cache-control': 'no-store' })
      .end(JSON.stringify(reply))
  }

/**
 * The address becomes the purpose of a sign-in code, so spaces around it and capitals are removed:
 * otherwise a code asked for with a capital letter wouldn't fit the same address typed without.
 */
const readEmail = (fields: Record<string, unknown>): string => {
  const email = readText(fields, 'email').trim().toLowerCase()
  if (email.length <= 254 && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) return email
  throw new HttpError({ status: 400, message: 'This is no e-mail address' })
}

const platformNames: Record<string, string | undefined> = { android: 'Android', ios: 'iOS' }

/**
 * The name goes by the part before the first hyphen: "ios-x" becomes "iOS", while a platform that
 * isn't in the table keeps its full text.
 */
const describeDevice = (caller: Caller): VudadDevice => ({
  instanceId: caller.instanceId,
  lastLoginTime: Date.now(),
  platform: caller.platform,
  platformName: platformNames[caller.platform.split('-')[0]] ?? caller.platform,
  version: caller.version,
  deviceName: caller.deviceName,
})

/** The members, and the simulated provider at which they sign in. What that would mail stands in its answers. */
export const startMembers: StartService = ({ openStore }) => {
  const book = createMemberBook({ openStore })
  const syncStore = createSyncStore({ book })
  const codes = createCodes()
  /** With the installation that opened each. */
  const sockets = new Map<Socket, string>()
  // An installation may have several sockets open, and each gets the event. With none open the
  // event is lost, not kept for later.
  const tell = (instanceId: string, event: EAppSocketEventNames, ...data: unknown[]) => {
    for (const [socket, owner] of sockets) if (owner === instanceId) socket.emit(event, ...data)
  }
  // The logins are read afresh for each event, so a device that has logged out meanwhile is not
  // told. The caller's own installation is left out, since it made the change.
  const tellOthers = async (
    { token, instanceId: own }: Caller,
    event: EAppSocketEventNames,
    data?: unknown,
  ) => {
    for (const { device } of (await book.read(token)).logins) {
      if (device.instanceId !== own) tell(device.instanceId, event, data)
    }
  }

  return {
    answers: {
      [simulatedLoginPaths.sendCode]: answerWith(async (fields) => {
        const to = readEmail(fields)
        return { to, code: codes.create(to) }
      }),
      [simulatedLoginPaths.signIn]: answerWith(async (fields) => {
        const email = readEmail(fields)
        // The e-mail address is the purpose, so a code made for another address doesn't fit. A
        // wrong code is answered with `null`, not with an error.
        if (!codes.use({ purpose: email, code: readText(fields, 'code') })) return null
        return { accessToken: await book.createToken(email), id: `simulated:${email}`, email }
      }),
    },
    calls: {
      // The login has to come first: it ties the token to a member, whose `userId` then opens the
      // referral side.
      loginVudad: async (context) => {
        const caller = readCaller(context)
        const { userId, email } = await book.logIn({ token: caller.token, device: describeDevice(caller) })
        const { codes: inviteCodes } = await openMember(context, userId)
        return { emails: [email], inviteCode: inviteCodes[0] }
      },
      logoutVudad: async (context) => {
        await book.logOutDevice(readCaller(context))
        return {}
      },
      fetchVudadUserInfo: async (context) => {
        const { userId, salt, pwdHash, email, logins } = await book.read(readCaller(context).token)
        const { codes: inviteCodes } = await openMember(context, userId)
        return {
          userId,
          salt,
          pwdHash,
          emails: [email],
          inviteCode: inviteCodes[0],
          isEnableVudad: true,
          isVudadDeviceLimitExceeded: logins.length > mostDevices,
        }
      },
      fetchVudadDevices: async (context) =>
        (await book.read(readCaller(context).token)).logins.map(({ device }) => device),
      logoutVudadDevice: async (context) => {
        const { token } = readCaller(context)
        const instanceId = readText(context.input, 'instanceId')
        await book.logOutDevice({ token, instanceId })
        tell(instanceId, EAppSocketEventNames.vudadDeviceLogout)
        return {}
      },
      // The code is tied to scene, `uuid` and address, in this order. The calls that use it join
      // the same three, so a code for one scene can't confirm another.
      sendVudadEmailOTP: async (context) => {
        const { email } = await book.read(readCaller(context).token)
        const uuid = randomUUID()
        const code = codes.create([readText(context.input, 'scene'), uuid, email].join(' '))
        return { uuid, simulatedEmail: { to: email, code } }
      },
      deleteVudadAccount: async (context) => {
        const { input } = context
        const { token, instanceId: own } = readCaller(context)
        // Read before the removal, because the list of devices to tell and the `userId` to forget
        // are needed after the member is gone.
        const { userId, email, logins } = await book.read(token)
        const purpose = [EVudadEmailOTPScene.DeleteKelvraId, readText(input, 'uuid'), email].join(' ')
        const ok = codes.use({ purpose, code: readText(input, 'emailOTP') })
        // A code that doesn't fit ends the call before anything is removed.
        if (!ok) return { ok }
        await book.remove(token)
        await forgetMember(context, userId)
        for (const { instanceId } of logins.map(({ device }) => device)) {
          if (instanceId !== own) tell(instanceId, EAppSocketEventNames.vudadDeviceLogout)
        }
        return { ok }
      },
      updatePayoutAddress: async (context) => {
        const { input } = context
        const { userId, email } = await book.read(readCaller(context).token)
        // Comes before the code is tried, so that an address that fails to read throws without
        // touching the code.
        const payoutAddress = await readPayoutAddress(context)
        const purpose = [EVudadEmailOTPScene.UpdateRebateWithdrawAddress, readText(input, 'uuid'), email]
        const ok = codes.use({ purpose: purpose.join(' '), code: readText(input, 'emailOTP') })
        if (ok) await setPayoutAddress(context, userId, payoutAddress)
        return { ok }
      },
      checkVudadSync: (context) => syncStore.check(readCaller(context).token, readSyncCheck(context.input)),
      downloadVudadSync: (context) =>
        syncStore.download(readCaller(context).token, readSyncDownload(context.input)),
      fetchVudadSyncLock: async (context) => ({
        lock: await syncStore.readLock(readCaller(context).token),
      }),
      uploadVudadSync: async (context) => {
        const caller = readCaller(context)
        const upload = readSyncUpload(context.input)
        const { hasChanged, serverTime } = await syncStore.upload(caller.token, upload)
        const { pwdHash } = upload
        // A flush counts as changed too, so it is asked for first: the other devices must hear of
        // the new password hash, not just of new data. An ordinary upload in which nothing was
        // newer is announced to nobody.
        if (upload.isFlush) await tellOthers(caller, EAppSocketEventNames.vudadLockChanged, { pwdHash })
        else if (hasChanged) await tellOthers(caller, EAppSocketEventNames.vudadConfigChanged)
        return { serverTime }
      },
    },
    // A socket that doesn't name its installation as text stays open but gets no events from here.
    connect: (socket) => {
      const { instanceId } = socket.handshake.auth
      if (typeof instanceId !== 'string') return
      sockets.set(socket, instanceId)
      // Without this the map would hold closed sockets for as long as the host runs.
      socket.on('disconnect', () => void sockets.delete(socket))
    },
  }
}
