/*
 * Holds values that other code hands in and reads back unchanged, in one instance shared by all
 * importers.
 */
import type { SERVER_TYPE } from '../define/client';
import type { ServerWsConfig } from '../protocols/records';

/** The addresses of the game servers, and the town map and channel that the logic server gave the player. */
export class ConfigServerData {
  serverWsConfigs: Partial<Record<SERVER_TYPE, ServerWsConfig>> = {};
  mainSceneMapId = 3;
  sceneChannelId = 1;
  chapterSceneMapId = 1;

  logout(): void {
    // A new instance supplies the defaults: no addresses, and map, channel and chapter ids of 3, 1
    // and 1. Assigning them onto this object keeps the exported reference valid.
    Object.assign(this, new ConfigServerData());
  }

  setServerWsConfig(serverType: SERVER_TYPE, serverWsConfig: ServerWsConfig): void {
    this.serverWsConfigs[serverType] = serverWsConfig;
  }

  /**
   * Undefined until `setServerWsConfig` has run for this type, and again after `logout`.
   */
  getServerWsConfig(serverType: SERVER_TYPE): ServerWsConfig | undefined {
    return this.serverWsConfigs[serverType];
  }

  setMainSceneMapId(sceneMapId: number): void {
    this.mainSceneMapId = sceneMapId;
  }

  getMainSceneMapId(): number {
    return this.mainSceneMapId;
  }

  setSceneChannelId(sceneChannelId: number): void {
    this.sceneChannelId = sceneChannelId;
  }

  getSceneChannelId(): number {
    return this.sceneChannelId;
  }
}

export const configServerData = new ConfigServerData();
