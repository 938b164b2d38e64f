import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../account/DelegatedArgs'
import { broadcastTransaction } from './broadcast/broadcastTransaction'

@backgroundClass()
export class ServiceSend extends ServiceBase {
  @backgroundMethod()
  broadcastTransaction(args: DelegatedArgs<typeof broadcastTransaction>): Promise<string> {
    return broadcastTransaction({ ...args, backgroundApi: this.backgroundApi })
  }
}
