/*
 * Keeps members, their logins and their synced items in three stores. A token leads by its hash to
 * an address, and the address leads to the member, whose id prefixes the keys of the synced items.
 * A token is created first and has no member until `logIn` is called with it. Calls that change
 * something go through `change`, and a token that leads nowhere ends in the error that asks for a
 * new login.
 */
import { createHash, randomBytes, randomUUID } from 'node:crypto'
import type { Database } from 'lmdb'
import type { VudadDevice } from '@shared/types/member'
import { VUDAD_LOGIN_ENDED_CODE } from '@shared/endpoints/VUDAD_LOGIN_ENDED_CODE'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { Home } from '../Service'
import { ServerError } from '../ServerError'

export type Member = {
  userId: string
  email: string
  salt: string
  /**
   * Empty until `setPwdHash` is called.
   */
  pwdHash: string
  /** The latest first. */
  logins: { device: VudadDevice; tokenHash: string }[]
}

/**
 * Makes the record without storing it; `logIn` does that.
 */
const createMember = (email: string): Member => ({
  userId: randomUUID(),
  email,
  salt: randomBytes(32).toString('hex'),
  pwdHash: '',
  logins: [],
})

const findLogin = ({ member, instanceId }: { member: Member; instanceId: string }) =>
  member.logins.find(({ device }) => device.instanceId === instanceId)

/**
 * Without a salt, so that the same token gives the same key and can be looked up.
 */
const hash = (token: string) => createHash('sha256').update(token).digest('hex')

/** What one member syncs. */
const openSyncItems = (store: Database<ServerSyncItem, string>, { userId }: Member) => {
  const getId = (key: string) => `${userId}/${key}`
  // The character after the slash.
  const own = { start: getId(''), end: `${userId}0` }
  // The range runs from `id/` up to but not including `id0`. As '0' follows '/', it covers each
  // key that starts with `id/`, and none of another member.
  return {
    get: (key: string) => store.get(getId(key)),
    list: () => Array.from(store.getRange(own), ({ value }) => value),
    put: (item: ServerSyncItem) => store.putSync(getId(item.key), item),
    clear: () => {
      // The keys are gathered first, so that the loop does not walk a range while removing from
      // it.
      for (const id of Array.from(store.getKeys(own))) store.removeSync(id)
    },
  }
}

export type MemberBook = ReturnType<typeof createMemberBook>

/**
 * Who may log in, and who has. Tokens are kept as hashes: the store lets nobody in. Each change is read, made and
 * written in one synchronous step, so that of two devices at a time none undoes the other's.
 */
export const createMemberBook = ({ openStore }: Pick<Home, 'openStore'>) => {
  const openStores = async () => ({
    /** The address that each token belongs to. */
    tokens: await openStore<string>('memberTokens'),
    /** By address. */
    members: await openStore<Member>('members'),
    /** By member and key. */
    syncItems: await openStore<ServerSyncItem>('memberSyncItems'),
  })
  type Stores = Awaited<ReturnType<typeof openStores>>
  let opening: Promise<Stores> | undefined
  // Keeps the promise and not the result, so that calls that come in during the opening share it.
  const open = () => (opening ??= openStores())

  // Opens the stores before the transaction, since nothing can be awaited inside. `step` has to do
  // its reading and writing synchronously too, or another change could come in between.
  const change = async <Result>(step: (stores: Stores) => Result): Promise<Result> => {
    const stores = await open()
    return stores.members.transactionSync(() => step(stores))
  }

  const readEmail = ({ tokens }: Stores, token: string): string => {
    // An empty token is turned away before it is hashed.
    const email = token && tokens.get(hash(token))
    if (!email) throw new ServerError({ code: VUDAD_LOGIN_ENDED_CODE, message: 'Log in again' })
    return email
  }

  // Fails also for a token that was created but never used to log in, as its address may have no
  // member yet. `logIn` therefore uses `readEmail` instead.
  const readMember = (stores: Stores, token: string): Member => {
    const member = stores.members.get(readEmail(stores, token))
    if (!member) throw new ServerError({ code: VUDAD_LOGIN_ENDED_CODE, message: 'Log in again' })
    return member
  }

  return {
    createToken: async (email: string): Promise<string> => {
      const token = randomBytes(32).toString('hex')
      // The token itself is handed out once and not stored, so it cannot be read back later.
      await change(({ tokens }) => tokens.putSync(hash(token), email))
      return token
    },

    /** The first login makes the member. */
    logIn: ({ token, device }: { token: string; device: VudadDevice }): Promise<Member> =>
      change((stores) => {
        const email = readEmail(stores, token)
        const member = stores.members.get(email) ?? createMember(email)
        const tokenHash = hash(token)
        const earlier = findLogin({ member, instanceId: device.instanceId })
        // A device has one login at a time, so a new token ends the one before. If it logs in
        // again with the same token, that token must stay.
        if (earlier && earlier.tokenHash !== tokenHash) stores.tokens.removeSync(earlier.tokenHash)
        // Compared by identity, so without an earlier login nothing is dropped. The device then
        // moves to the front.
        const others = member.logins.filter((login) => login !== earlier)
        const loggedIn = { ...member, logins: [{ device, tokenHash }, ...others] }
        stores.members.putSync(email, loggedIn)
        return loggedIn
      }),

    read: async (token: string): Promise<Member> => readMember(await open(), token),

    changeMember: <Result>(
      token: string,
      step: (own: {
        member: Member
        syncItems: ReturnType<typeof openSyncItems>
        setPwdHash: (pwdHash: string) => void
      }) => Result,
    ): Promise<Result> =>
      change((stores) => {
        const member = readMember(stores, token)
        const syncItems = openSyncItems(stores.syncItems, member)
        // Writes from the member as it was read at the start of this step; the `member` that
        // `step` holds does not change with it.
        const setPwdHash = (pwdHash: string) =>
          void stores.members.putSync(member.email, { ...member, pwdHash })
        return step({ member, syncItems, setPwdHash })
      }),

    /** Its token is good for nothing afterwards, or that device would log in again by itself. */
    logOutDevice: ({ token, instanceId }: { token: string; instanceId: string }): Promise<void> =>
      change((stores) => {
        // The token says whose devices these are, so a device can end its own login or another of
        // the same member.
        const member = readMember(stores, token)
        const leaving = findLogin({ member, instanceId })
        // An unknown device is no error, so logging out twice does no harm.
        if (!leaving) return
        stores.tokens.removeSync(leaving.tokenHash)
        const logins = member.logins.filter((login) => login !== leaving)
        stores.members.putSync(member.email, { ...member, logins })
      }),

    remove: (token: string): Promise<void> =>
      change((stores) => {
        // Read before anything is removed, since its address and id are needed to find the rest.
        const member = readMember(stores, token)
        // Also of logins that broke off: they would keep the address, and make the member anew.
        const owned = Array.from(stores.tokens.getRange()).filter(({ value }) => value === member.email)
        for (const { key } of owned) stores.tokens.removeSync(key)
        openSyncItems(stores.syncItems, member).clear()
        stores.members.removeSync(member.email)
      }),
  }
}
