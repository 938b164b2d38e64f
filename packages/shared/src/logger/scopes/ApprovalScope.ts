/*
 * Sends the showing and the clicking of a revoke suggestion to the server, passing the caller's
 * event on unchanged; neither is written locally.
 */
import { BaseScene, BaseScope, EScopeName, LogToServer } from '../base'

class RevokeSuggestionScene extends BaseScene {
  @LogToServer() revokeSuggestionShow(event: object) {
    return event
  }

  @LogToServer() revokeSuggestionClick(event: object) {
    return event
  }
}

export class ApprovalScope extends BaseScope {
  readonly scopeName = EScopeName.approval
  readonly revokeSuggestion = this.createScene('revokeSuggestion', RevokeSuggestionScene)
}
