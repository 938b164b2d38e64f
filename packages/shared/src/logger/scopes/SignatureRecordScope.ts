/*
 * Three failure events in one scene, all declared at error level for the local log. Each returns a
 * pair whose order is fixed: the request params as they came, then the error passed through
 * devOnlyData.
 */
import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToLocal } from '../base'

type Failure = { params: unknown; error: unknown }

class NormalScene extends BaseScene {
  @LogToLocal({ level: 'error' }) failToCreateSignedTransaction({ params, error }: Failure) {
    return [params, devOnlyData(error)]
  }

  @LogToLocal({ level: 'error' }) failToCreateSignedMessage({ params, error }: Failure) {
    return [params, devOnlyData(error)]
  }

  @LogToLocal({ level: 'error' }) failToAddConnectedSite({ params, error }: Failure) {
    return [params, devOnlyData(error)]
  }
}

export class SignatureRecordScope extends BaseScope {
  readonly scopeName = EScopeName.signatureRecord
  readonly normal = this.createScene('normal', NormalScene)
}
