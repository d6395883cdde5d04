package android.webkit;

public class ServiceWorkerController {
    private static final ServiceWorkerController only = new ServiceWorkerController();

    public ServiceWorkerClient client;

    public static ServiceWorkerController getInstance() {
        return only;
    }

    public void setServiceWorkerClient(ServiceWorkerClient client) {
        this.client = client;
    }
}
