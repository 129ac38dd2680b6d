import { interfaceOf, type Service, type TypeNode } from './schema';

/** The table that every connection is made from. */
export interface ServiceProto {
  readonly version: number;
  readonly services: readonly { readonly id: number; readonly name: string; readonly type: 'api' | 'msg' }[];
  /** Type nodes by schema path. */
  readonly types: Readonly<Record<string, TypeNode>>;
}

/** Services by name, in folders by server and area: the path to one is its route. */
export interface ServiceTree {
  readonly [name: string]: Service | ServiceTree;
}

const isService = (entry: Service | ServiceTree): entry is Service => typeof entry.kind === 'string';

/** Every service of a tree with its route. */
export function routesOf(tree: ServiceTree, folder = ''): [route: string, service: Service][] {
  return Object.entries(tree).flatMap(([name, entry]) =>
    isService(entry) ? [[folder + name, entry]] : routesOf(entry, `${folder}${name}/`),
  );
}

/** Where the schema keeps a body: "logic/LogicBind" asks with "logic/PtlLogicBind/ReqLogicBind". */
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
    version: 185,
    services: routes.map(([name, { id, kind }]) => ({ id, name, type: kind })),
    types: Object.fromEntries(types),
  };
}

/** Or one would be called, and the other would answer. */
function refuseSharedIds(routes: readonly [route: string, service: Service][]): void {
  const owners = new Map<number, string>();
  for (const [route, { id }] of routes) {
    const owner = owners.get(id);
    const nextId = () => Math.max(...routes.map(([, service]) => service.id)) + 1;
    if (owner) throw new Error(`"${route}" and "${owner}" share the id ${id}: a new service takes ${nextId()}.`);
    owners.set(id, route);
  }
}
