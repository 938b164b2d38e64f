export * from '@platform/ports/hostProtocol'
