/*
 * Reserves a named scope for cloud backup with one scene that adds no methods.
 */
import { BaseScene, BaseScope, EScopeName } from '../base'

class GetDataForBackupScene extends BaseScene {}

export class CloudBackupScope extends BaseScope {
  readonly scopeName = EScopeName.cloudBackup
  readonly getDataForBackupScene = this.createScene('getDataForBackupScene', GetDataForBackupScene)
}
