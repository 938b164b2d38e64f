import { backgroundClass } from '../../api/backgroundClass'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceBootstrap extends ServiceBase {
  /** Starts the services' background work; nobody waits for it. */
  init(): void {
    void this.backgroundApi.servicePassword.init()
  }
}
