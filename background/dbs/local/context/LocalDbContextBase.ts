/*
 * Puts the functions for context, password and credentials on the database class. Methods that
 * call them with a database wait for this.ready and set db after the caller's arguments, so that
 * nothing passed in can take its place. The tx functions are fields instead, for callers that have
 * a transaction open already.
 */
import type { DBCredential } from '@shared/types/dbCredential'
import { LocalDbStorageBase } from '../storage/LocalDbStorageBase'
import type { OperationArgs } from '../storage/OperationArgs'
import { checkPassword, isPasswordMarker } from './checkPassword'
import { getAllCredentials, removeCredentials } from './credentials'
import { getBackupUUID } from './getBackupUUID'
import { getContext } from './getContext'
import {
  addHyperLiquidAgentCredential,
  getAllHyperLiquidAgentCredentials,
  getHyperLiquidAgentCredential,
  removeAllHyperLiquidAgentCredentials,
  updateHyperLiquidAgentCredential,
} from './hyperLiquidAgentCredentials'
import { txGetContext, txUpdateContext, txUpdateContextVerifyString } from './txContext'
import { txUpdateAllCredentialsPassword } from './txUpdateAllCredentialsPassword'
import { updatePassword } from './updatePassword'
import { verifyPassword } from './verifyPassword'

/** The database's record about itself, the proof of the app password and the secrets under it. */
export class LocalDbContextBase extends LocalDbStorageBase {
  /**
   * Without arguments no password is checked. The result is a copy, so changing it stores nothing.
   */
  async getContext(args: OperationArgs<typeof getContext> = {}) {
    return getContext({ ...args, db: await this.ready })
  }

  /**
   * Can write as well as read: the id is stored on the first call, and later calls give the same
   * one.
   */
  async getBackupUUID() {
    return getBackupUUID({ db: await this.ready })
  }

  /**
   * Looks only at the marker, so it can be asked without knowing the password.
   */
  async isPasswordSet(): Promise<boolean> {
    const { verifyString } = await this.getContext()
    return isPasswordMarker(verifyString)
  }

  async verifyPassword(args: OperationArgs<typeof verifyPassword>): Promise<void> {
    await verifyPassword({ ...args, db: await this.ready })
  }

  /**
   * The first password is an update without an old one. If a password is set already, this fails
   * with PasswordAlreadySetFailed.
   */
  async setPassword({ password }: { password: string }): Promise<void> {
    await this.updatePassword({ newPassword: password, isCreateMode: true })
  }

  /**
   * Outside of create mode the old password is required. If one credential can't be opened with
   * it, the credentials and the marker all stay under the old password.
   */
  async updatePassword(args: OperationArgs<typeof updatePassword>): Promise<void> {
    await updatePassword({ ...args, db: await this.ready })
  }

  /**
   * Takes the marker as given, without checking it against a password or encrypting any credential
   * again.
   */
  async updateContextVerifyString({ verifyString }: { verifyString: string }): Promise<void> {
    const db = await this.ready
    await db.write((tx) => txUpdateContextVerifyString({ tx, verifyString }))
  }

  async getCredential(id: string): Promise<DBCredential> {
    return this.getRecordById({ name: 'Credential', id })
  }

  /**
   * Asks with a list of one and turns a null in the first place into undefined, so the caller has
   * a single value to test for.
   */
  async getCredentialSafe(id: string): Promise<DBCredential | undefined> {
    const { records } = await this.getRecordsByIds({ name: 'Credential', ids: [id] })
    return records[0] ?? undefined
  }

  async getAllCredentials() {
    return getAllCredentials({ db: await this.ready })
  }

  async removeCredentials(args: OperationArgs<typeof removeCredentials>) {
    return removeCredentials({ ...args, db: await this.ready })
  }

  async addHyperLiquidAgentCredential(args: OperationArgs<typeof addHyperLiquidAgentCredential>) {
    return addHyperLiquidAgentCredential({ ...args, db: await this.ready })
  }

  async updateHyperLiquidAgentCredential(args: OperationArgs<typeof updateHyperLiquidAgentCredential>) {
    return updateHyperLiquidAgentCredential({ ...args, db: await this.ready })
  }

  async getHyperLiquidAgentCredential(args: OperationArgs<typeof getHyperLiquidAgentCredential>) {
    return getHyperLiquidAgentCredential({ ...args, db: await this.ready })
  }

  async getAllHyperLiquidAgentCredentials() {
    return getAllHyperLiquidAgentCredentials({ db: await this.ready })
  }

  /**
   * Gives the number of credentials found, and does no write when there are none.
   */
  async removeAllHyperLiquidAgentCredentials() {
    return removeAllHyperLiquidAgentCredentials({ db: await this.ready })
  }

  /**
   * Judges the context that the caller passes in and reads nothing from the database, so it works
   * on a record from inside a transaction, too.
   */
  checkPassword = checkPassword
  /**
   * This and the fields below take the caller's tx, so what they change is kept or dropped
   * together with the rest of that transaction.
   */
  txGetContext = txGetContext
  txUpdateContext = txUpdateContext
  txUpdateContextVerifyString = txUpdateContextVerifyString
  txUpdateAllCredentialsPassword = txUpdateAllCredentialsPassword
}
