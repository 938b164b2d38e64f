/*
 * Puts renaming, reordering and removal of accounts on the account service. The methods hold no
 * logic: each passes the caller's arguments and the service's own backgroundApi to the imported
 * function of the same name, and returns its promise. Control can come back in, because the
 * universal rename calls setAccountName of the service once for each wallet it finds.
 */
import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountMetadata } from '../metadata/ServiceAccountMetadata'
import { addAccountNameChangeHistory } from './addAccountNameChangeHistory'
import { insertAccountOrder, insertIndexedAccountOrder } from './insertAccountOrder'
import { removeAccount } from './removeAccount'
import { setAccountName } from './setAccountName'
import { setUniversalIndexedAccountName } from './setUniversalIndexedAccountName'

/** How accounts appear in their lists, and how they leave them. */
export class ServiceAccountNames extends ServiceAccountMetadata {
  @backgroundMethod()
  setAccountName(args: DelegatedArgs<typeof setAccountName>) {
    // The bare name is the imported function, not this method, so nothing recurses. The service's
    // backgroundApi is spread last and wins over one in the arguments.
    return setAccountName({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  setUniversalIndexedAccountName(args: DelegatedArgs<typeof setUniversalIndexedAccountName>) {
    return setUniversalIndexedAccountName({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * The one method here without the backgroundMethod decorator.
   */
  addAccountNameChangeHistory(args: DelegatedArgs<typeof addAccountNameChangeHistory>) {
    return addAccountNameChangeHistory({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  insertAccountOrder(args: DelegatedArgs<typeof insertAccountOrder>) {
    return insertAccountOrder({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  insertIndexedAccountOrder(args: DelegatedArgs<typeof insertIndexedAccountOrder>) {
    return insertIndexedAccountOrder({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  removeAccount(args: DelegatedArgs<typeof removeAccount>) {
    return removeAccount({ ...args, backgroundApi: this.backgroundApi })
  }
}
