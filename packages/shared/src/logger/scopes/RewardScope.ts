/*
 * Reports claims and redemptions of Tron resources to the server and writes neither to the local
 * log.
 */
import { BaseScene, BaseScope, EScopeName, LogToServer, pickFields } from '../base'

type TronResource = {
  networkId: string
  address: string
  sourceFlag: string
  isSuccess: boolean
  resourceType: string
}

class TronRewardScene extends BaseScene {
  @LogToServer() claimResource(claim: TronResource & { isAutoClaimed: boolean }) {
    // Naming the fields fixes what leaves the device: anything else on the object at run time is
    // left out, and a field added to the type must be added here to be sent. Failed claims are
    // meant to come through here as well, told apart by isSuccess.
    return pickFields(
      claim,
      'networkId',
      'address',
      'sourceFlag',
      'isSuccess',
      'resourceType',
      'isAutoClaimed',
    )
  }

  @LogToServer() redeemResource(redemption: TronResource & { code: string }) {
    return pickFields(redemption, 'networkId', 'address', 'code', 'sourceFlag', 'isSuccess', 'resourceType')
  }
}

export class RewardScope extends BaseScope {
  readonly scopeName = EScopeName.reward
  readonly tronReward = this.createScene('tronReward', TronRewardScene)
}
