import { backgroundClass } from '../../api/backgroundClass'
import { notBuilt } from '../../api/notBuilt'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceSend extends ServiceBase {
  broadcastTransaction = notBuilt.serviceSend.broadcastTransaction
}
