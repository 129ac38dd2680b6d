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

export const isService = (entry: Service | ServiceTree): entry is Service => typeof entry.kind === 'string';

/** Every service of a tree with its route. */
export function routesOf(tree: ServiceTree, folder = ''): [route: string, service: Service][] {
  return Object.entries(tree).flatMap(([name, entry]) =>
    isService(entry) ? [[folder + name, entry]] : routesOf(entry, `${folder}${name}/`),
  );
}

/** Where the schema keeps the bodies of a service. */
function schemaPaths(route: string, kind: Service['kind']): string[] {
  const [, folder, name] = /^(.*\/)?(.*)$/.exec(route) as unknown as [string, string | undefined, string];
  const bodies = kind === 'api' ? [`Ptl${name}/Req${name}`, `Ptl${name}/Res${name}`] : [`Msg${name}/Msg${name}`];
  return bodies.map((body) => (folder ?? '') + body);
}

export function protoOf(...trees: ServiceTree[]): ServiceProto {
  const routes = trees.flatMap((tree) => routesOf(tree));
  const types = routes.flatMap(([route, service]) => {
    const bodies = service.kind === 'api' ? [service.req, service.res] : [service.body];
    return schemaPaths(route, service.kind).map((path, i) => [path, interfaceOf(bodies[i] ?? [])] as const);
  });
  return {
    version: 185,
    services: routes.map(([name, { id, kind }]) => ({ id, name, type: kind })),
    types: Object.fromEntries(types),
  };
}
