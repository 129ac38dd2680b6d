import { interfaceOf, type Service, type TypeNode } from './schema';

/** The whole protocol as data. Every connection needs it to encode and decode. */
export interface ServiceProto {
  readonly version: number;
  readonly services: readonly { readonly id: number; readonly name: string; readonly type: 'api' | 'msg' }[];
  /** The types of all requests, replies and messages, by `schemaPath`. */
  readonly types: Readonly<Record<string, TypeNode>>;
}

/** Calls and messages (services) by name, in folders for each server and area. The path to a service is its route. */
export interface ServiceTree {
  readonly [name: string]: Service | ServiceTree;
}

const isService = (entry: Service | ServiceTree): entry is Service => typeof entry.kind === 'string';

/** Lists all services of a tree, each with its route. */
export function routesOf(tree: ServiceTree, folder = ''): [route: string, service: Service][] {
  return Object.entries(tree).flatMap(([name, entry]) =>
    isService(entry) ? [[folder + name, entry]] : routesOf(entry, `${folder}${name}/`),
  );
}

/** The name of a body's type: the request of "logic/LogicBind" is "logic/PtlLogicBind/ReqLogicBind". */
export function schemaPath(route: string, body: 'Req' | 'Res' | 'Msg'): string {
  const cut = route.lastIndexOf('/') + 1;
  const name = route.slice(cut);
  return `${route.slice(0, cut)}${body === 'Msg' ? 'Msg' : 'Ptl'}${name}/${body}${name}`;
}

export function protoOf(...trees: ServiceTree[]): ServiceProto {
  const routes = trees.flatMap((tree) => routesOf(tree));
  refuseSharedIds(routes);
  const types = routes.flatMap(([route, service]): [string, TypeNode][] =>
    service.kind === 'msg'
      ? [[schemaPath(route, 'Msg'), interfaceOf(service.body)]]
      : [
          [schemaPath(route, 'Req'), interfaceOf(service.req)],
          [schemaPath(route, 'Res'), interfaceOf(service.res)],
        ],
  );
  return {
    // Only names this table. It is never sent, so nothing checks that both ends have the same.
    version: 185,
    services: routes.map(([name, { id, kind }]) => ({ id, name, type: kind })),
    types: Object.fromEntries(types),
  };
}

/** Throws if two services have the same id, because calls to one would then reach the other. */
function refuseSharedIds(routes: readonly [route: string, service: Service][]): void {
  const owners = new Map<number, string>();
  for (const [route, { id }] of routes) {
    const owner = owners.get(id);
    const nextId = () => Math.max(...routes.map(([, service]) => service.id)) + 1;
    if (owner) throw new Error(`"${route}" and "${owner}" share the id ${id}: a new service takes ${nextId()}.`);
    owners.set(id, route);
  }
}
