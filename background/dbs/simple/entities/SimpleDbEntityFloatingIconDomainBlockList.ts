/*
 * Reads the stored list of sites for callers, with an empty list as long as nothing is stored, so
 * they needn't handle a missing value.
 */
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbListEntity } from '../SimpleDbListEntity'

/** Sites on which the floating wallet icon isn't shown. */
export class SimpleDbEntityFloatingIconDomainBlockList extends SimpleDbListEntity<string> {
  readonly entityName = simpleDbEntityNames.floatingIconDomainBlockList

  @backgroundMethod()
  async getList(): Promise<string[]> {
    return (await this.getRawData()) ?? []
  }
}
